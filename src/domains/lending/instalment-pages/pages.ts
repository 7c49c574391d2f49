/*
 * Lays out the pages that lead up to choosing a plan: two that explain, two forms, and those shown
 * when nothing can be converted. A page's entry calls the provider, and the string it returns
 * picks the next step from the map beside the call, so these keys must match the provider's return
 * values. The explaining pages pass on to the forms; the forms search for plans once `canConvert`
 * holds. Failures and missing cards lead to separate pages instead of an empty form.
 */
import {
  block,
  call,
  chips,
  enter,
  field,
  formPage,
  heading,
  headline,
  into,
  menuPage,
  open,
  tell,
  toScreen,
  unavailablePage,
  way,
} from '#lumora/builders';
import { booking, dashboard, epp, type PlanPages, refusal } from './steps';
import { text } from './texts';

/**
 * Shared by the entry and the button of the explaining page, so skipping the explanation and
 * reading it end at the same form.
 */
const statementStart = open('lvq-pg-SEPPBooking-125');
const purchasesStart = open('lvq-pg-TEPPBooking-125');
const noCard = open('lvq-pg-paylater-none');
const elsewhere = open('lvq-pg-epp-elsewhere');
const notAnswered = open('lvq-pg-epp-unavailable');
const questions = way(text.Lnk_Questions, open('lvq-pg-instalments-plan-questions'), { icon: 'c-help' });

export const aboutStatement = menuPage({
  title: text.Hdr_Statement,
  entry: call(epp.judgeSEppEntryPage, { education: enter, LVQSTATEMENT: statementStart }),
  rows: [headline('c-calendar', text.Hdr_AboutStatement, text.Txt_AboutStatement), questions],
  footer: [text.Btn_GetStarted, call(epp.getStarted, { started: statementStart })],
});

/**
 * Has one outcome more than the statement's page: `goR47` leaves for another screen and takes the
 * card from `namedCard`, because that outcome carries no arguments itself.
 */
export const aboutPurchases = menuPage({
  title: text.Hdr_Purchases,
  entry: call(epp.judgeTEppEntryPage, {
    education: enter,
    LVQMULTIEPP: purchasesStart,
    goR47: toScreen('goR47', epp.namedCard),
  }),
  rows: [headline('c-shopping', text.Hdr_AboutPurchases, text.Txt_AboutPurchases), questions],
  footer: [text.Btn_GetStarted, call(epp.getStarted, { started: purchasesStart })],
});

/**
 * Given 'TEPPBooking' it opens 'lvq-pg-TEPPBooking-410', so statement and purchases keep separate
 * plan pages. A refusal leads both to the same page.
 */
const searchPlans = (pages: PlanPages) =>
  call(booking.searchPlans, { plans: open(`lvq-pg-${pages}-410`), refused: refusal });

export const statement = formPage({
  title: text.Hdr_Statement,
  entry: call(epp.startSEPPBooking, {
    shown: enter,
    noCard,
    elsewhere,
    none: open('lvq-pg-epp-no-statement'),
    unavailable: notAnswered,
  }),
  intro: epp.statementName,
  fields: [field(text.Lbl_Amount, epp.amountField, tell(epp.enterAmount), { kind: 'amount' })],
  submit: [text.Btn_Plans, searchPlans('SEPPBooking'), { enabled: epp.canConvert }],
});

/**
 * Chips for settled and pending show only if something is pending. The options follow the chosen
 * chip, and the pinned total follows the ticks.
 */
export const purchases = formPage({
  title: text.Hdr_Purchases,
  entry: call(epp.startmultiEPPBooking, {
    shown: enter,
    noCard,
    elsewhere,
    none: open('lvq-pg-epp-no-purchases'),
    unavailable: notAnswered,
  }),
  pinned: [heading(epp.total)],
  intro: epp.howToChoose,
  fields: [
    chips(text.Lbl_Purchases, epp.offerTypeList, tell(epp.updateSelectedEPPTab), { when: epp.hasPending }),
    block('v2-option-picker', {
      from: into('options', epp.purchaseOptions),
      set: { noResult: text.Txt_NoneSettled },
      on: { itemClicked: tell(epp.togglePurchase) },
    }),
  ],
  submit: [text.Btn_Plans, searchPlans('TEPPBooking'), { enabled: epp.canConvert }],
});

export const noStatement = unavailablePage({ title: text.Hdr_NoStatement, message: text.Txt_NoStatement });

/**
 * Another card is offered only if the customer has more than one, as the dashboard could otherwise
 * lead only back to the same card.
 */
export const noPurchases = unavailablePage({
  title: text.Hdr_NoPurchases,
  message: text.Txt_NoPurchases,
  also: [text.Btn_ChooseCard, dashboard, { when: epp.hasOtherCards }],
});

export const otherCard = unavailablePage({
  title: text.Hdr_OtherCard,
  message: text.Txt_OtherCard,
  also: [text.Btn_ChooseCard, dashboard],
});

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start: dashboard });
