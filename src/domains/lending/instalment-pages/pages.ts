import type { Block, PageDocument } from '#core/domains/page';
import {
  asSheet,
  block,
  call,
  chips,
  close,
  consent,
  details,
  enter,
  errorSheet,
  field,
  formPage,
  heading,
  headline,
  into,
  leave,
  menuPage,
  note,
  onlyIf,
  open,
  provider,
  resultPage,
  reviewPage,
  tagged,
  tell,
  toLink,
  toScreen,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { interestText, keyFactsText, text } from './texts';

const epp = provider('EppEntry');
const statementStart = open('lvq-pg-SEPPBooking-125');
const purchasesStart = open('lvq-pg-TEPPBooking-125');
const dashboard = open('lvq-pg-paylater-100');
const refusal = open('lvq-pg-epp-refused');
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

/** Who has converted the one may go on to the other: the way back from its plans must not lead to the first. */
type Road = 'SEPPBooking' | 'TEPPBooking';

const searchPlans = (road: Road) =>
  call(epp.searchPlans, { plans: open(`lvq-pg-${road}-410`), refused: refusal });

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

const toSchedule: Block = way(
  text.Lnk_Schedule,
  call(epp.fetchRepaymentSchedule, { schedule: open('lvq-pg-epp-schedule'), refused: refusal }),
  { icon: 'c-calendar', when: epp.hasPlan },
);

const plansOf = (road: Road): PageDocument =>
  formPage({
    title: text.Hdr_Plans,
    titleFrom: epp.getLumoraHeaderToolTipText,
    action: { icon: 'c-info', label: text.Lbl_Meaning, onTap: tell(epp.openTooltip) },
    onTooltip: { tooltipClosure: tell(epp.closeTooltip) },
    entry: onlyIf(epp.hasPlans, dashboard),
    fields: [
      block('tandrill', {
        from: epp.planOptions,
        on: { singleItemCheckBoxTick: tell(epp.chooseTEPPInstallment) },
      }),
      toSchedule,
      note(interestText.Txt_EPPBkEducationalMSg1, { when: epp.explainsInterest }),
      note(interestText.Txt_EPPBkEducationalMSg2, { when: epp.explainsInterest }),
    ],
    submit: [
      text.Btn_Continue,
      tagged(
        epp.recordTEPPBookingPage400Action1,
        call(epp.reviewPlan, { review: open(`lvq-pg-${road}-500`), refused: refusal }),
      ),
      { enabled: epp.hasPlan },
    ],
  });

export const statementPlans = plansOf('SEPPBooking');
export const purchasesPlans = plansOf('TEPPBooking');

export const schedule = asSheet(
  menuPage({
    title: text.Lnk_Schedule,
    entry: onlyIf(epp.hasSchedule, dashboard),
    rows: [details(epp.scheduleRows)],
    footer: [text.Btn_Done, close()],
  }),
);

export const review = reviewPage({
  title: text.Hdr_Review,
  tag: epp.recordTEPPBookingPage400PageLoad,
  entry: onlyIf(epp.hasReview, dashboard),
  details: epp.summary,
  blocks: [
    toSchedule,
    way(keyFactsText.Txt_TC_desc_link_EPP, tell(epp.openTerms), { icon: 'c-document' }),
    way(keyFactsText.Txt_kftc_TCHrd_EPP, tell(epp.openPromotionTerms), {
      icon: 'c-document',
      when: epp.isPromotion,
    }),
    way(text.Lbl_Agreement, tell(epp.openAgreement), { icon: 'c-document', when: epp.takesAgreement }),
    consent(epp.agreement, tell(epp.agree), { when: epp.takesAgreement }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(epp.submitEpp, { booked: open('lvq-pg-epp-booked'), refused: refusal, unknown: dashboard }),
    { enabled: epp.canBook },
  ],
});

export const booked = resultPage({
  title: text.Hdr_Booked,
  entry: onlyIf(epp.isBooked, dashboard),
  message: epp.bookedMessage,
  details: epp.summary,
  blocks: [
    ways(
      epp.furtherOffers,
      call(epp.takeOffer, { statement: toLink('LVQSTATEMENT', epp.cardInHand), loan: tell(epp.openLoan) }),
    ),
  ],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Instalments, tell(epp.openInstalments), { when: epp.hasInstalments }],
});

export const refused = errorSheet({ title: text.Hdr_Refused });

export const noStatement = unavailablePage({ title: text.Hdr_NoStatement, message: text.Txt_NoStatement });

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
