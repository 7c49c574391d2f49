/*
 * Describes the intro and the calculators for savings plans, as data for the page builders. The
 * intro comes first, since its entry loads the rate and currency on which the calculators depend;
 * opened without them, they lead back to it. Fields and buttons pass what the customer does to the
 * plan provider, whose state all these pages share. Three of the calculators end at the search for
 * funds, and the one on how much to invest ends at the cash calculator.
 */
import {
  back,
  block,
  call,
  calendarSheet,
  choice,
  close,
  details,
  enter,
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
  stay,
  tell,
  way,
  wayOut,
} from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import type { Direction } from './cash';
import { cashText, emergencyText, howMuchText, introText, purchaseText } from './page-texts';

const plan = provider('MoneyMarketPlan');
const funds = provider('MoneyMarketFund');
const start = open('lvq-pg-mmf-intro');
const search = open('lvq-pg-mmf-search');
/**
 * Shared by the pages that load nothing themselves. They need the currency as well as the rate,
 * and the intro stores both together.
 */
const calculators = onlyIf(plan.hasGrowth, start);

/**
 * Entering asks the bank for its rate and starts the plan afresh with the proposed amounts, so
 * figures typed earlier are replaced.
 */
export const intro = menuPage({
  title: introText.Hdr_MMFIntroduction_Header,
  header: {
    a11yHeader: {
      headerText: { ariaLabel: `${introText.Hdr_MMFIntroduction_Header} ${introText.Txt_Aria_QuestionMark}` },
    },
  },
  entry: call(plan.getFutureValuesPgEvent, { SUCCESS: enter, error: open('lvq-pg-mmf-unavailable') }),
  rows: [
    headline('c-savings', introText.Hdr_Intro, introText.Txt_Intro),
    way(introText.Link_Funds, search, { icon: 'c-search' }),
    heading(howMuchText.Txt_Letushelp),
    way(cashText.hdr_Investcash, open('lvq-pg-mmf-cash'), { icon: 'c-trend-up' }),
    way(howMuchText.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    way(purchaseText.Txt_Savinglargesum, open('lvq-pg-mmf-purchase'), { icon: 'c-gift' }),
    way(emergencyText.txt_emfund, open('lvq-pg-mmf-emergency'), { icon: 'c-shield' }),
  ],
  note: funds.getSearchFooter,
});

/** Below a figure that goes up and down by steps. */
const lessAndMore = (from: typeof plan.rateButtons, actionClicked: Hearing<Tap<Direction>>) =>
  block('v2-action-button-list', {
    from: into('buttons', from),
    set: { variation: 'secondary' },
    on: { actionClicked },
  });

/**
 * Calculating stays on the page, where the graph follows the new result. The second button uses
 * the cancel slot but goes forward: chooseFund stores the amounts first, then the search opens.
 * Both buttons depend on the same condition.
 */
export const cash = formPage({
  title: cashText.hdr_Investcash,
  header: wayOut(cashText.Txt_Aria_Back),
  entry: call(plan.enterCash, { SUCCESS: enter, begin: start }),
  fields: [
    field(cashText.Lbl_Initial, plan.initialField, tell(plan.enterInitial), { kind: 'amount' }),
    field(cashText.Lbl_Monthly, plan.monthlyField, tell(plan.enterMonthly), { kind: 'amount' }),
    way(howMuchText.Txt_Calculate_Howmuchtoinvest, open('lvq-pg-mmf-how-much'), { icon: 'c-calculator' }),
    details(plan.getIYCInterestRate),
    lessAndMore(plan.rateButtons, tell(plan.stepRate)),
    block('v2-perfm-graph', { from: plan.growthGraph }),
  ],
  note: plan.getIYCRateDesc,
  submit: [cashText.Btn_Calculate, call(plan.calculate, { SUCCESS: stay }), { enabled: plan.getiycCalBtn }],
  cancel: [cashText.Btn_fundselect, tell(plan.chooseFund, { then: search }), { enabled: plan.getiycCalBtn }],
});

/**
 * One field for two pages. Both read and write the same typed value, so expenses entered on one
 * are already filled in on the other.
 */
const expenses = field(howMuchText.Lbl_Expenses, plan.expensesField, tell(plan.enterExpenses), {
  kind: 'amount',
});

/**
 * The balance is fetched before the page appears, because the suggestion is worked out from it. On
 * submit, the suggested amounts must be written to the plan before the cash calculator opens, as
 * its fields show what is stored there.
 */
export const howMuch = formPage({
  title: howMuchText.Txt_Calculate_Howmuchtoinvest,
  header: wayOut(howMuchText.Txt_Aria_Back),
  entry: call(plan.enterHICPage, {
    SUCCESS: enter,
    begin: start,
    error: open('lvq-pg-mmf-unavailable'),
  }),
  fields: [
    heading(howMuchText.Txt_Letushelp),
    paragraph(howMuchText.Txt_Letushelp_Info),
    field(howMuchText.Lbl_Income, plan.incomeField, tell(plan.enterIncome), { kind: 'amount' }),
    expenses,
    details(plan.getMonths),
    lessAndMore(plan.monthButtons, tell(plan.stepMonth)),
    details(plan.getHICData),
  ],
  submit: [
    howMuchText.Btn_submit,
    tell(plan.takeRecommended, { then: open('lvq-pg-mmf-cash') }),
    { enabled: plan.canTakeRecommended },
  ],
  cancel: [howMuchText.Btn_cancel, back],
});

/**
 * The date is picked on a sheet of its own, and the result appears once target and date allow a
 * payment. The key in the submit map must match the one that lpcOnProceed returns, which it does
 * after a passed step-up.
 */
export const largePurchase = formPage({
  title: purchaseText.Txt_Savinglargesum,
  header: wayOut(purchaseText.Txt_Aria_Back),
  entry: calculators,
  intro: purchaseText.Txt_Savinglargesum_Info,
  fields: [
    field(purchaseText.Lbl_Target, plan.targetField, tell(plan.inputTargetAmountFocusOut), {
      kind: 'amount',
    }),
    choice(purchaseText.Lbl_TargetDate, plan.targetDay, open('lvq-pg-mmf-purchase-day')),
    details(plan.getLPCResult),
  ],
  submit: [
    purchaseText.Btn_submit,
    call(plan.lpcOnProceed, { MMF_SEARCH: search }),
    { enabled: plan.canBuyLater },
  ],
});

/**
 * The day is stored before the sheet closes, so the page that opened it finds the new date.
 */
export const purchaseDay = calendarSheet({
  title: purchaseText.Lbl_TargetDate,
  entry: calculators,
  days: plan.targetDays,
  onPick: tell(plan.selectDateOption, { then: close() }),
});

/**
 * The slider sets the months to put aside, which are kept apart from the months of reserve on the
 * page about how much to invest. Its key mmfSearch is spelled differently from MMF_SEARCH above,
 * and each has to match its own provider method.
 */
export const emergency = formPage({
  title: emergencyText.txt_emfund,
  header: wayOut(emergencyText.Txt_Aria_Back),
  entry: calculators,
  intro: emergencyText.txt_emfund_Info,
  fields: [
    expenses,
    heading(howMuchText.Lbl_Months),
    block('redeem-slider', {
      from: plan.putAsideSlider,
      on: { sliderValueChanged: tell(plan.setMonthsPutAside) },
    }),
    details(plan.getEFCResult),
  ],
  submit: [
    emergencyText.btn_selectfund,
    call(plan.onProceed, { mmfSearch: search }),
    { enabled: plan.canSaveReserve },
  ],
});
