/*
 * Describes the pages that list the bills, introduce the offer and pay a bill with points. The
 * bills page is where the ways meet: its entry loads the enrolments, and the outcome decides
 * whether it opens or gives way to another page. A tap on a due bill stores it in the provider
 * before the payment sheet opens, and the sheet leads on to the receipt, the refusal or back to
 * the bills.
 */
import {
  call,
  confirmSheet,
  details,
  enter,
  errorSheet,
  faqPage,
  header,
  heading,
  headline,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  replace,
  resultPage,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const quadrelle = provider('Quadrelle');
const start = open('lvq-pg-quadrelle-000');
const toQuestions = way(text.Hdr_Questions, open('lvq-pg-quadrelle-faq'), { icon: 'c-question' });

/**
 * Enrolments that the bank doesn't list still count as 'enrolled', so the page opens with a note
 * in place of bills and more can be added.
 */
export const bills = menuPage({
  title: text.Hdr_Bills,
  entry: call(quadrelle.getEnrolments, {
    enrolled: enter,
    new: open('lvq-pg-quadrelle-intro'),
    noCard: open('lvq-pg-quadrelle-no-card'),
    error: open('lvq-pg-quadrelle-unavailable'),
  }),
  rows: [
    paragraph(text.Txt_NotListed, { when: quadrelle.areUntold }),
    heading(text.Lbl_Due, { when: quadrelle.hasDueBills }),
    ways(quadrelle.dueBills, tell(quadrelle.chooseBill, { then: open('lvq-pg-quadrelle-pay') })),
    heading(text.Lbl_Others, { when: quadrelle.hasOtherBills }),
    details(quadrelle.otherBills),
    details(quadrelle.cardPoints),
    toQuestions,
  ],
  footer: [text.Btn_AddBills, open('lvq-pg-quadrelle-enrol')],
  // The pages before it may be those on which the bills were added.
  onBack: leave,
});

export const intro = menuPage({
  title: text.Hdr_Bills,
  rows: [headline('c-rewards', text.Hdr_Intro, text.Txt_Intro), toQuestions],
  footer: [text.Btn_GetStarted, open('lvq-pg-quadrelle-enrol')],
});

export const questions = faqPage({
  header: header(text.Hdr_Questions, 'back'),
  questions: quadrelle.getFAQList,
});

export const noCard = unavailablePage({ title: text.Hdr_NoCard, message: text.Txt_NoCard });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * The note and the button rest on the same check: whatever makes missing return a text also
 * disables paying.
 */
export const pay = confirmSheet({
  title: text.Hdr_Pay,
  entry: onlyIf(quadrelle.hasBill, start),
  details: quadrelle.billSummary,
  note: quadrelle.missing,
  confirm: [
    text.Btn_Pay,
    call(quadrelle.payBill, {
      paid: open('lvq-pg-quadrelle-paid'),
      refused: replace('lvq-pg-quadrelle-not-paid'),
      unknown: start,
    }),
    { enabled: quadrelle.canPay },
  ],
});

/**
 * Shows the same summary as the payment sheet, which has gained the bank's reply by now. A bill
 * that was chosen but not paid doesn't open this page.
 */
export const paid = resultPage({
  title: text.Hdr_Paid,
  entry: onlyIf(quadrelle.isPaid, start),
  details: quadrelle.billSummary,
  done: [text.Btn_Done, start],
});

/** What is due, and what the cards have by now, the start says. */
export const notPaid = errorSheet({
  title: text.Hdr_NotPaid,
  message: text.Txt_NotPaid,
  done: [text.Btn_Close, start],
});
