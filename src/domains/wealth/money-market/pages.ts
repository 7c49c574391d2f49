import {
  asSheet,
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
  menuPage,
  onlyIf,
  open,
  provider,
  stay,
  tell,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { text } from './page-texts';

const mmf = provider('MoneyMarketFund');
const start = open('lvq-pg-mmf-intro');
const search = open('lvq-pg-mmf-search');
const calculators = onlyIf(mmf.hasGrowth, start);

export const intro = menuPage({
  title: text.Hdr_MMFIntroduction_Header,
  entry: call(mmf.getFutureValuesPgEvent, { SUCCESS: enter, error: open('lvq-pg-mmf-unavailable') }),
  rows: [
    headline('c-savings', text.Hdr_Intro, text.Txt_Intro),
    way(text.Link_Funds, search, { icon: 'c-search' }),
    heading(text.Txt_Letushelp),
    way(text.hdr_Investcash, open('lvq-pg-mmf-cash'), { icon: 'c-trend-up' }),
    way(text.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    way(text.Txt_Savinglargesum, open('lvq-pg-mmf-purchase'), { icon: 'c-gift' }),
    way(text.txt_emfund, open('lvq-pg-mmf-emergency'), { icon: 'c-shield' }),
  ],
  note: text.Txt_CoffrelSearch_Disclaimer,
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

export const funds = menuPage({
  title: text.Txt_CoffrelSearch_Title1,
  entry: call(mmf.initMoneyMaretParams, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  rows: [
    block('v2-search-bar', {
      from: mmf.getSearchInput,
      set: { placeholder: text.Lbl_CoffrelSearch_TextWM },
      on: { valueChanged: tell(mmf.searchByKeyword) },
    }),
    chips(text.Txt_SortBy_Text, mmf.getSearchSortFilterList, call(mmf.sort, { SUCCESS: stay })),
    chips(text.Lbl_Currency, mmf.getSearchMarketFilterList, tell(mmf.chooseCurrency)),
    ways(
      mmf.fundRows,
      call(mmf.clickFundSearchItem, {
        success: open('lvq-pg-mmf-fund'),
        failure: open('lvq-pg-mmf-no-fund'),
      }),
    ),
    emptyList(text.Txt_None, { when: mmf.hasNoFund }),
    way(text.Link_ViewMFList_Text, toScreen('KRQMUTUALFUNDSEARCH'), { icon: 'c-stock' }),
  ],
  note: text.Txt_CoffrelSearch_Disclaimer,
});

export const noFund = errorSheet({ title: text.Hdr_Unavailable, message: text.Txt_NoFund });

export const fund = asSheet(
  menuPage({
    titleFrom: mmf.fundName,
    entry: onlyIf(mmf.hasFund, start),
    rows: [
      details(mmf.fundDetails),
      way(text.Hrd_SettlementDate_Header, open('lvq-pg-mmf-settlement'), { icon: 'c-clock' }),
    ],
    footer: [
      text.Btn_Buy,
      call(mmf.checkIRP, {
        SUCCESS: toScreen('MUTUALFUND', mmf.selectedFund),
        NO_IRP: open('lvq-pg-mmf-no-profile'),
      }),
    ],
  }),
);

export const settlement = asSheet(
  menuPage({
    title: text.Hrd_SettlementDate_Header,
    entry: onlyIf(mmf.hasFund, start),
    rows: [details(mmf.settlementDetails)],
  }),
);

export const noProfile = errorSheet({
  title: text.Txt_NoIRP_Title,
  message: text.Txt_NoIRP_Text,
  also: [text.Btn_ReviewIRP, call(mmf.openRiskProfile, { screens: toScreen('RISKPROFILE') })],
});

export const cash = formPage({
  title: text.hdr_Investcash,
  entry: calculators,
  fields: [
    field(text.Lbl_Initial, mmf.initialField, tell(mmf.enterInitial), { kind: 'amount' }),
    field(text.Lbl_Monthly, mmf.monthlyField, tell(mmf.enterMonthly), { kind: 'amount' }),
    way(text.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    heading(text.Txt_Interestrate),
    block('redeem-slider', {
      from: mmf.getIYCInterestRate,
      on: { sliderValueChanged: tell(mmf.setInterestRate) },
    }),
    block('v2-perfm-graph', { from: mmf.growthGraph }),
  ],
  note: text.Txt_Disclaimer1,
  submit: [text.Btn_Calculate, call(mmf.calculate, { SUCCESS: stay }), { enabled: mmf.canCalculate }],
  cancel: [text.Btn_fundselect, tell(mmf.chooseFund, { then: search }), { enabled: mmf.isCalculated }],
});

const monthsToKeep = [
  heading(text.Lbl_Months),
  block('redeem-slider', { from: mmf.monthsSlider, on: { sliderValueChanged: tell(mmf.setMonths) } }),
];

const expenses = field(text.Lbl_Expenses, mmf.expensesField, tell(mmf.enterExpenses), { kind: 'amount' });

export const howMuch = formPage({
  title: text.Txt_Calculate_Howmuchtoinvest,
  entry: call(mmf.enterHICPage, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  intro: text.Txt_Letushelp_Info,
  fields: [
    field(text.Lbl_Income, mmf.incomeField, tell(mmf.enterIncome), { kind: 'amount' }),
    expenses,
    ...monthsToKeep,
    details(mmf.getHICData),
  ],
  submit: [
    text.Btn_TakeAmounts,
    tell(mmf.takeRecommended, { then: open('lvq-pg-mmf-cash') }),
    { enabled: mmf.canTakeRecommended },
  ],
});

export const largePurchase = formPage({
  title: text.Txt_Savinglargesum,
  entry: calculators,
  intro: text.Txt_Savinglargesum_Info,
  fields: [
    field(text.Lbl_Target, mmf.targetField, tell(mmf.inputTargetAmountFocusOut), { kind: 'amount' }),
    choice(text.Lbl_TargetDate, mmf.targetDay, open('lvq-pg-mmf-purchase-day')),
    details(mmf.getLPCResult),
  ],
  submit: [text.Btn_fundselect, call(mmf.lpcOnProceed, { MMF_SEARCH: search }), { enabled: mmf.canBuyLater }],
});

export const purchaseDay = calendarSheet({
  title: text.Lbl_TargetDate,
  entry: calculators,
  days: mmf.targetDays,
  onPick: tell(mmf.selectDateOption, { then: close() }),
});

export const emergency = formPage({
  title: text.txt_emfund,
  entry: calculators,
  intro: text.txt_emfund_Info,
  fields: [expenses, ...monthsToKeep, details(mmf.getEFCResult)],
  submit: [text.Btn_fundselect, call(mmf.onProceed, { mmfSearch: search }), { enabled: mmf.canSaveReserve }],
});
