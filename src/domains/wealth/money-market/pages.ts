import {
  asSheet,
  back,
  block,
  call,
  calendarSheet,
  chips,
  choice,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  type Hearing,
  into,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  richText,
  stay,
  tell,
  toScreen,
  unavailablePage,
  way,
  wayOut,
  ways,
} from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import type { Direction } from './cash';
import {
  cashText,
  emergencyText,
  howMuchText,
  introText,
  profileText,
  purchaseText,
  searchText,
  settlementText,
} from './page-texts';

const mmf = provider('MoneyMarketFund');
const start = open('lvq-pg-mmf-intro');
const search = open('lvq-pg-mmf-search');
const calculators = onlyIf(mmf.hasGrowth, start);

/** What screen readers say in place of a title. */
const spoken = (ariaLabel: string) => ({ a11yHeader: { headerText: { ariaLabel } } });

export const intro = menuPage({
  title: introText.Hdr_MMFIntroduction_Header,
  header: spoken(`${introText.Hdr_MMFIntroduction_Header} ${introText.Txt_Aria_QuestionMark}`),
  entry: call(mmf.getFutureValuesPgEvent, { SUCCESS: enter, error: open('lvq-pg-mmf-unavailable') }),
  rows: [
    headline('c-savings', introText.Hdr_Intro, introText.Txt_Intro),
    way(introText.Link_Funds, search, { icon: 'c-search' }),
    heading(howMuchText.Txt_Letushelp),
    way(cashText.hdr_Investcash, open('lvq-pg-mmf-cash'), { icon: 'c-trend-up' }),
    way(howMuchText.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    way(purchaseText.Txt_Savinglargesum, open('lvq-pg-mmf-purchase'), { icon: 'c-gift' }),
    way(emergencyText.txt_emfund, open('lvq-pg-mmf-emergency'), { icon: 'c-shield' }),
  ],
  note: mmf.getSearchFooter,
});

export const unavailable = unavailablePage({ title: introText.Hdr_Unavailable, start });

export const funds = menuPage({
  title: searchText.Txt_CoffrelSearch_Title1,
  entry: call(mmf.initMoneyMaretParams, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  rows: [
    block('v2-image-label-group', { from: into('imgSrc', mmf.searchPicture) }),
    richText(searchText.Lbl_CoffrelSearch_Text),
    block('v2-search-bar', {
      from: mmf.getSearchInput,
      set: {
        placeholder: searchText.Lbl_CoffrelSearch_TextWM,
        a11yUIUXAria: { clearIcon: { ariaLabel: searchText.Txt_CoffrelSearch_Cancel } },
      },
      on: { valueChanged: tell(mmf.searchByKeyword) },
    }),
    chips(searchText.Txt_SortBy_Text, mmf.getSearchSortFilterList, call(mmf.sort, { SUCCESS: stay })),
    chips(searchText.Lbl_Currency, mmf.getSearchMarketFilterList, tell(mmf.chooseCurrency)),
    ways(
      mmf.fundRows,
      call(mmf.clickFundSearchItem, {
        success: open('lvq-pg-mmf-fund'),
        failure: open('lvq-pg-mmf-no-fund'),
      }),
    ),
    emptyList(searchText.Txt_None, { when: mmf.hasNoFund }),
    way(searchText.Link_ViewMFList_Text, tell(mmf.keepPlan, { then: toScreen('KRQMUTUALFUNDSEARCH') }), {
      icon: 'c-stock',
    }),
  ],
  note: mmf.getSearchFooter,
});

export const noFund = errorSheet({ title: introText.Hdr_Unavailable, message: searchText.Txt_NoFund });

export const fund = asSheet(
  menuPage({
    titleFrom: mmf.fundName,
    entry: onlyIf(mmf.hasFund, start),
    rows: [
      details(mmf.fundDetails),
      way(settlementText.Hrd_SettlementDate_Header, open('lvq-pg-mmf-settlement'), {
        when: mmf.tellsSettlement,
        icon: 'c-clock',
      }),
      way(searchText.Btn_Details, call(mmf.openDetails, { details: open('lvq-pg-mutualfund-funddetails') }), {
        icon: 'c-info',
      }),
    ],
    footer: [
      searchText.Btn_Buy,
      call(mmf.checkIRP, {
        SUCCESS: tell(mmf.keepPlan, { then: toScreen('MUTUALFUND', mmf.selectedFund) }),
        NO_IRP: open('lvq-pg-mmf-no-profile'),
      }),
    ],
  }),
);

export const settlement = asSheet(
  menuPage({
    title: settlementText.Hrd_SettlementDate_Header,
    header: spoken(`${settlementText.Hrd_SettlementDate_Header}${settlementText.Txt_Aria_Header_Mark}`),
    entry: onlyIf(mmf.hasFund, start),
    rows: [details(mmf.settlementDetails)],
  }),
);

export const noProfile = errorSheet({
  title: profileText.Txt_NoIRP_Title,
  message: profileText.Txt_NoIRP_Text,
  also: [
    profileText.Btn_ReviewIRP,
    call(mmf.openRiskProfile, { screens: tell(mmf.keepPlan, { then: toScreen('RISKPROFILE') }) }),
  ],
});

/** Below a figure that goes up and down by steps. */
const lessAndMore = (from: typeof mmf.rateButtons, actionClicked: Hearing<Tap<Direction>>) =>
  block('v2-action-button-list', {
    from: into('buttons', from),
    set: { variation: 'secondary' },
    on: { actionClicked },
  });

export const cash = formPage({
  title: cashText.hdr_Investcash,
  header: wayOut(cashText.Txt_Aria_Back),
  entry: call(mmf.enterCash, { SUCCESS: enter, begin: start }),
  fields: [
    field(cashText.Lbl_Initial, mmf.initialField, tell(mmf.enterInitial), { kind: 'amount' }),
    field(cashText.Lbl_Monthly, mmf.monthlyField, tell(mmf.enterMonthly), { kind: 'amount' }),
    way(howMuchText.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    details(mmf.getIYCInterestRate),
    lessAndMore(mmf.rateButtons, tell(mmf.stepRate)),
    block('v2-perfm-graph', { from: mmf.growthGraph }),
  ],
  note: mmf.getIYCRateDesc,
  submit: [cashText.Btn_Calculate, call(mmf.calculate, { SUCCESS: stay }), { enabled: mmf.getiycCalBtn }],
  cancel: [cashText.Btn_fundselect, tell(mmf.chooseFund, { then: search }), { enabled: mmf.getiycCalBtn }],
});

const expenses = field(howMuchText.Lbl_Expenses, mmf.expensesField, tell(mmf.enterExpenses), {
  kind: 'amount',
});

export const howMuch = formPage({
  title: howMuchText.Txt_Calculate_Howmuchtoinvest,
  header: wayOut(howMuchText.Txt_Aria_Back),
  entry: call(mmf.enterHICPage, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  fields: [
    heading(howMuchText.Txt_Letushelp),
    paragraph(howMuchText.Txt_Letushelp_Info),
    field(howMuchText.Lbl_Income, mmf.incomeField, tell(mmf.enterIncome), { kind: 'amount' }),
    expenses,
    details(mmf.getMonths),
    lessAndMore(mmf.monthButtons, tell(mmf.stepMonth)),
    details(mmf.getHICData),
  ],
  submit: [
    howMuchText.Btn_submit,
    tell(mmf.takeRecommended, { then: open('lvq-pg-mmf-cash') }),
    { enabled: mmf.canTakeRecommended },
  ],
  cancel: [howMuchText.Btn_cancel, back],
});

export const largePurchase = formPage({
  title: purchaseText.Txt_Savinglargesum,
  header: wayOut(purchaseText.Txt_Aria_Back),
  entry: calculators,
  intro: purchaseText.Txt_Savinglargesum_Info,
  fields: [
    field(purchaseText.Lbl_Target, mmf.targetField, tell(mmf.inputTargetAmountFocusOut), { kind: 'amount' }),
    choice(purchaseText.Lbl_TargetDate, mmf.targetDay, open('lvq-pg-mmf-purchase-day')),
    details(mmf.getLPCResult),
  ],
  submit: [
    purchaseText.Btn_submit,
    call(mmf.lpcOnProceed, { MMF_SEARCH: search }),
    { enabled: mmf.canBuyLater },
  ],
});

export const purchaseDay = calendarSheet({
  title: purchaseText.Lbl_TargetDate,
  entry: calculators,
  days: mmf.targetDays,
  onPick: tell(mmf.selectDateOption, { then: close() }),
});

export const emergency = formPage({
  title: emergencyText.txt_emfund,
  header: wayOut(emergencyText.Txt_Aria_Back),
  entry: calculators,
  intro: emergencyText.txt_emfund_Info,
  fields: [
    expenses,
    heading(howMuchText.Lbl_Months),
    block('redeem-slider', {
      from: mmf.putAsideSlider,
      on: { sliderValueChanged: tell(mmf.setMonthsPutAside) },
    }),
    details(mmf.getEFCResult),
  ],
  submit: [
    emergencyText.btn_selectfund,
    call(mmf.onProceed, { mmfSearch: search }),
    { enabled: mmf.canSaveReserve },
  ],
});
