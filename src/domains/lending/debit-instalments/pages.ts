/*
 * Sets out the way from a purchase to a booked plan: the list, the intro for whoever is new to it,
 * the plans, the review and the result. Taps call the provider, which keeps the state and answers
 * with a key, and the page says where that key leads. From the intro to the result each page
 * checks on entry that its step has been reached, and names the list as the way out.
 */
import {
  block,
  call,
  consent,
  enter,
  errorSheet,
  formPage,
  headline,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  provider,
  resultPage,
  reviewPage,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { introText, text, titleText } from './texts';

const debit = provider('DebitEpp');
const start = open('lvq-pg-debitepp-purchases');
/**
 * Loading the plans, the review and the booking can each be refused, and all three lead to this
 * one sheet.
 */
const refusal = open('lvq-pg-debitepp-refused');
/**
 * Used by the list and by the intro. The plans are loaded before their page opens, which is why
 * that page can insist on `hasPlans`.
 */
const toPlans = call(debit.getPlans, { plans: open('lvq-pg-debitepp-plans'), refused: refusal });

export const purchases = menuPage({
  title: titleText.Txt_EPPBooking125_Title,
  entry: call(debit.getPurchases, {
    shown: enter,
    none: open('lvq-pg-debitepp-none'),
    unavailable: open('lvq-pg-debitepp-unavailable'),
  }),
  intro: text.Txt_Purchases,
  rows: [
    ways(
      debit.purchaseRows,
      call(debit.openDebiteppPage, {
        'debitepp-100': open('lvq-pg-debitepp-intro'),
        'debitepp-200': toPlans,
      }),
    ),
  ],
});

export const intro = menuPage({
  title: introText.Txt_Header,
  entry: onlyIf(debit.hasPurchase, start),
  rows: [headline('c-wallet', text.Hdr_Intro, text.Txt_Intro)],
  footer: [text.Btn_Plans, toPlans],
});

/**
 * A tick goes to `choosePlan`, which stores the plan; that makes `hasPlan` true and enables the
 * button.
 */
export const plans = formPage({
  title: text.Hdr_Plans,
  entry: onlyIf(debit.hasPlans, start),
  fields: [
    heading(debit.purchaseName),
    block('tandrill', { from: debit.planOptions, on: { singleItemCheckBoxTick: tell(debit.choosePlan) } }),
  ],
  submit: [
    text.Btn_Continue,
    tagged(
      debit.getDebitepp200NextSiteCatalyst,
      call(debit.reviewPlan, { review: open('lvq-pg-debitepp-review'), refused: refusal }),
    ),
    { enabled: debit.hasPlan },
  ],
});

/**
 * The link and the box appear just where the review brings an agreement. Without one, `canBook`
 * asks for no consent, so the button isn't held up by a box that nobody sees.
 */
export const review = reviewPage({
  title: text.Hdr_Review,
  entry: onlyIf(debit.hasReview, start),
  details: debit.summary,
  blocks: [
    way(text.Lbl_Agreement, tell(debit.openAgreement), { icon: 'c-document', when: debit.takesAgreement }),
    consent(debit.agreement, tell(debit.agree), { when: debit.takesAgreement }),
  ],
  confirm: [
    text.Btn_Confirm,
    call(debit.book, { booked: open('lvq-pg-debitepp-booked'), refused: refusal, unknown: start }),
    { enabled: debit.canBook },
  ],
});

export const booked = resultPage({
  title: text.Hdr_Booked,
  tag: debit.getDebiteppConfirmationSiteCatalyst,
  entry: onlyIf(debit.isBooked, start),
  message: text.Txt_Booked,
  details: debit.summary,
  done: [text.Btn_Done, tell(debit.clickSuccessDone, { then: leave })],
  also: [text.Btn_Instalments, tell(debit.openInstalments), { when: debit.hasInstalments }],
});

export const refused = errorSheet({ title: text.Hdr_Refused });

export const none = unavailablePage({ title: text.Hdr_None, message: text.Txt_None });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
