/*
 * Lays out the screens on which a customer looks through his instalments: the list, the sheets on
 * a chosen one, the questions and two error pages. The list's entry has the provider load the
 * plans, a tapped row is stored there as the chosen one, and the detail and schedule sheets read
 * it back. Where a provider call leads depends on the word it returns, so the keys given here must
 * match those words.
 */
import {
  asSheet,
  call,
  chips,
  close,
  details,
  emptyList,
  enter,
  errorSheet,
  faqPage,
  menuPage,
  onlyIf,
  open,
  provider,
  stay,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { text } from './texts';

const inquiry = provider('CardsInstalments');
/**
 * The other way for both sheets that need a chosen instalment, since their rows read it with
 * road.need('one').
 */
const start = open('cards-instalments-100');

export const list = menuPage({
  title: text.Hdr_UVROBkInstalments,
  entry: call(inquiry.initCardsInstalmentsWithProfile, {
    shown: enter,
    unavailable: open('lvq-pg-instalments-unavailable'),
  }),
  rows: [
    emptyList(text.Txt_None, { when: inquiry.hasNone }),
    chips(text.Lbl_Kind, inquiry.instalmentsTabList, tell(inquiry.updateSelectedInstallmentTab), {
      when: inquiry.hasTabs,
    }),
    ways(inquiry.instalmentRows, tell(inquiry.chooseInstalment, { then: open('lvq-pg-instalments-detail') })),
  ],
});

/**
 * The answer opened stays on the sheet because the provider has shown the PDF itself by then; none
 * means that the reply held no document.
 */
export const detail = asSheet(
  menuPage({
    titleFrom: inquiry.getCardsInstalments105Hdr,
    entry: onlyIf(inquiry.hasInstalment, start),
    rows: [
      details(inquiry.facts),
      way(text.Lbl_Schedule, open('lvq-pg-instalments-schedule'), { icon: 'c-calendar' }),
      way(
        text.Lbl_Agreement,
        call(inquiry.initCardsInstalmentsUAPDF, {
          opened: stay,
          none: open('lvq-pg-instalments-no-agreement'),
        }),
        { icon: 'c-document' },
      ),
      way(
        text.Lbl_Questions,
        call(inquiry.getCardsInstalments105Routing, {
          lopqna: open('lvq-pg-instalments-loan-questions'),
          eppqna: open('lvq-pg-instalments-plan-questions'),
          bnplqna: open('lvq-pg-instalments-paylater-questions'),
        }),
        { icon: 'c-help' },
      ),
    ],
  }),
);

export const schedule = asSheet(
  menuPage({
    title: text.Lbl_Schedule,
    entry: onlyIf(inquiry.hasInstalment, start),
    rows: [details(inquiry.scheduleRows)],
    footer: [text.Btn_Done, close()],
  }),
);

/**
 * Needs no guard, as the texts are fixed and nothing of the chosen instalment is read.
 */
export const loanQuestions = asSheet(
  faqPage({
    title: text.Lbl_Questions,
    questions: [
      { question: text.Qst_LoanPay, answer: text.Ans_LoanPay },
      { question: text.Qst_LoanEarly, answer: text.Ans_LoanEarly },
    ],
  }),
);

/**
 * Opened for eppqna, which also covers loan types that nobody here knows, since isOf counts them
 * as purchases.
 */
export const planQuestions = asSheet(
  faqPage({
    title: text.Lbl_Questions,
    questions: [
      { question: text.Qst_PlanPay, answer: text.Ans_PlanPay },
      { question: text.Qst_PlanChange, answer: text.Ans_PlanChange },
      { question: text.Qst_PlanReturn, answer: text.Ans_PlanReturn },
    ],
    answerTag: inquiry.recordTEPPBookingPage855PageLoad,
  }),
);

export const payLaterQuestions = asSheet(
  faqPage({
    title: text.Lbl_Questions,
    questions: [
      { question: text.Qst_LaterPay, answer: text.Ans_LaterPay },
      { question: text.Qst_LaterEarly, answer: text.Ans_LaterEarly },
      { question: text.Qst_LaterLonger, answer: text.Ans_LaterLonger },
    ],
  }),
);

export const noAgreement = errorSheet({ title: text.Hdr_NoAgreement, message: text.Txt_NotSigned });

export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });
