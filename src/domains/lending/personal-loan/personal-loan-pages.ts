/** The pages that new loans and top-ups have in common, for the provider of either. */
import {
  asSheet,
  call,
  choice,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  faqPage,
  field,
  formPage,
  headline,
  leave,
  menuPage,
  type Methods,
  note,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  resultPage,
  reviewPage,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import type { PageStep } from '#lumora/builders/page';
import type { Caption, Words } from '#lumora/builders/provider';
import type { Step } from '#lumora/builders/steps';
import { loanText } from '../shared/texts';
import type { PersonalLoanProvider } from './personal-loan-provider';
import { completed, type LoanRoad, started, tapped } from './tags';
import { text } from './texts';

type Loans = Methods<Omit<PersonalLoanProvider, 'prepare'>>;

interface Own {
  readonly title: Caption;
  readonly introduction: Caption;
  /** Beside what the bank would lend. */
  readonly offer?: Words;
  readonly getStarted: PageStep;
  /** Where a customer is better served who has a loan already, or has none. */
  readonly other: Step;
  readonly book: readonly [text: Caption, then: PageStep];
  readonly done: Caption;
  readonly message: Caption;
}

/** They are "lvq-pg-<road>-<number>", with the numbers that `domain.ts` gives them. */
export function personalLoanPages(loan: Loans, road: LoanRoad, own: Own) {
  const start = open(`lvq-pg-${road}-100`);
  const refused = open(`lvq-pg-${road}-900`);
  const schedule = way(
    loanText.Lnk_Schedule,
    tagged(
      tapped(road, 'review', 'Repayment Schedule'),
      call(loan.fetchRepaymentSchedule, { repaymentSchedulePage: open(`lvq-pg-${road}-410`), refused }),
    ),
    { icon: 'c-calendar' },
  );
  const terms = way(
    text.Lnk_Agree,
    tagged(tapped(road, 'review', 'Terms and Conditions'), open(`lvq-pg-${road}-605`)),
    { icon: 'c-document' },
  );

  return {
    intro: menuPage({
      title: own.title,
      tag: started(road),
      entry: call(loan.getOffer, {
        shown: enter,
        other: own.other,
        none: open(`lvq-pg-${road}-none`),
        unavailable: open(`lvq-pg-${road}-unavailable`),
      }),
      rows: [
        headline('c-loan', own.introduction),
        ...(own.offer ? [paragraph(own.offer)] : []),
        paragraph(loan.offerText),
      ],
      footer: [text.Btn_GetStarted, own.getStarted],
      onBack: leave,
    }),

    purpose: formPage({
      title: text.Hdr_Purpose,
      entry: onlyIf(loan.hasApplication, start),
      fields: [
        choice(loanText.Lbl_Purpose, loan.purposeField, open(`lvq-pg-${road}-165`)),
        way(text.Lnk_Terms, tell(loan.openTnCWebView), { icon: 'c-document' }),
      ],
      submit: [loanText.Btn_Continue, open(`lvq-pg-${road}-170`), { enabled: loan.hasPurpose }],
    }),

    purposes: pickerSheet({
      title: text.Hdr_Purpose,
      entry: onlyIf(loan.hasApplication, start),
      options: loan.purposes,
      onPick: tell(loan.loanPurposeDynamicConfigV2, { then: close() }),
    }),

    amount: formPage({
      title: loanText.Hdr_Amount,
      entry: onlyIf(loan.hasPurpose, start),
      fields: [
        field(loanText.Lbl_Amount, loan.amountField, tell(loan.updateLoanAmount), {
          kind: 'amount',
          onLeave: tell(loan.leaveAmount),
        }),
        choice(
          text.Lbl_Repayment,
          loan.repaymentField,
          tagged(tapped(road, 'amount', 'Monthly Repayment'), open(`lvq-pg-${road}-210`)),
          { when: loan.hasPlan },
        ),
        note(loan.rateText),
        way(text.Lnk_Questions, tagged(tapped(road, 'amount', 'Question'), open(`lvq-pg-${road}-220`)), {
          icon: 'c-help',
        }),
      ],
      submit: [loanText.Btn_Continue, open(`lvq-pg-${road}-payout`), { enabled: loan.hasPlan }],
    }),

    plans: pickerSheet({
      title: loanText.Hdr_Plans,
      entry: onlyIf(loan.hasPlan, start),
      options: loan.installmentOptions,
      onPick: tell(loan.selectInstallmentOption, { then: close() }),
    }),

    questions: asSheet(
      faqPage({
        title: text.Lnk_Questions,
        questions: [
          { question: text.Qst_Interest, answer: text.Ans_Interest },
          { question: text.Qst_Fees, answer: text.Ans_Fees },
          { question: text.Qst_Instalments, answer: text.Ans_Instalments },
          { question: text.Qst_Early, answer: text.Ans_Early },
          { question: text.Qst_More, answer: text.Ans_More },
        ],
      }),
    ),

    schedule: asSheet(
      menuPage({
        title: loanText.Hdr_Schedule,
        entry: onlyIf(loan.hasSchedule, start),
        rows: [details(loan.scheduleRows)],
        footer: [loanText.Btn_Done, close()],
      }),
    ),

    review: reviewPage({
      title: loanText.Hdr_Review,
      entry: onlyIf(loan.hasReview, start),
      intro: loan.whatToRead,
      details: loan.summary,
      blocks: [schedule, terms],
      confirm: [...own.book, { enabled: loan.canBook }],
    }),

    terms: confirmSheet({
      title: text.Lnk_Agree,
      entry: onlyIf(loan.hasReview, start),
      intro: text.Txt_Terms,
      blocks: [
        way(text.Lnk_KeyFacts, tell(loan.openKftcPdf), { icon: 'c-document' }),
        way(text.Lnk_Promotion, tell(loan.openKftcPromoPdf), { icon: 'c-document' }),
      ],
      confirm: [text.Btn_Agree, tell(loan.agree, { then: close() })],
    }),

    paidOut: resultPage({
      title: own.done,
      tag: completed(road),
      entry: onlyIf(loan.isPaidOut, start),
      message: own.message,
      details: loan.receipt,
      done: [loanText.Btn_Done, leave],
    }),

    refused: errorSheet({
      title: loanText.Hdr_Refused,
      done: [text.Btn_Close, tagged(tapped(road, 'error', 'Close'), close())],
    }),

    none: unavailablePage({ title: text.Hdr_None, message: text.Txt_None }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start }),
  };
}
