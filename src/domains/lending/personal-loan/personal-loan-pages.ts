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
  pickerSheet,
  resultPage,
  reviewPage,
  subline,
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
import { completed, type LoanRoad, started } from './tags';
import {
  amountText,
  keyFactsText,
  plansText,
  purposesText,
  purposeText,
  questionsText,
  reviewText,
  scheduleText,
  text,
} from './texts';

/**
 * The pages take any provider that has these methods, so that new loans and top-ups can each pass
 * their own. `prepare` is left out because no page here calls it.
 */
type Loans = Methods<Omit<PersonalLoanProvider, 'prepare'>>;

/**
 * Only what differs between the two kinds of loan. Guards, page numbers and the order of pages
 * stay in `personalLoanPages`, so a change there reaches both.
 */
interface Own {
  /**
   * Of the intro alone. The form pages and the review take their titles from the common texts.
   */
  readonly title: Caption;
  /**
   * It heads the intro. Below it comes `offer`, if there is one, and then the bank's own figures
   * from `offerText`.
   */
  readonly introduction: Caption;
  /** Beside what the bank would lend. */
  readonly offer?: Words;
  /**
   * It has to lead to an application before the purpose page opens: `getOffer` begins the road
   * with no more than the offer and the campaign, and without an application that page goes back
   * to the start.
   */
  readonly getStarted: PageStep;
  /** Where a customer is better served who has a loan already, or has none. */
  readonly other: Step;
  /**
   * The review spreads this pair and adds `canBook`, so the button works only once there is a
   * review and the customer has agreed to its terms. The step needn't check either again.
   */
  readonly book: readonly [text: Caption, then: PageStep];
  /**
   * Shown only for a loan that is paid out. The received and declined pages have common titles.
   */
  readonly done: Caption;
  /**
   * It may speak of the money as paid: `showOutcome` sends every other outcome to another page
   * before this one is shown.
   */
  readonly message: Caption;
  /** For whoever may still have to show papers. */
  readonly papers?: Parameters<typeof resultPage>[0]['also'];
}

/** They are "lvq-pg-<road>-<number>", with the numbers that `domain.ts` gives them. */
export function personalLoanPages(loan: Loans, road: LoanRoad, own: Own) {
  // Where a guard leads when the road lacks what its page shows. Choosing another amount, for
  // example, clears the review, so whoever then opens the review page lands here, and the intro
  // asks for the offer again.
  const start = open(`lvq-pg-${road}-100`);
  // The sheet opens only after the schedule has come, because the key `repaymentSchedulePage` is
  // what the method returns on success. On failure it returns nothing and the customer stays on
  // the review with a message. It is fetched at each tap, as a new choice of plan clears the
  // review but leaves the old schedule in the state.
  const schedule = way(
    loanText.Lnk_Schedule,
    tagged(
      loan.get600QuestionClickSiteCatalyst,
      call(loan.fetchRepaymentSchedule, { repaymentSchedulePage: open(`lvq-pg-${road}-410`) }),
    ),
    { icon: 'c-calendar' },
  );
  // The way to agreeing: the sheet behind it calls `agree`, which `canBook` waits for. Each new
  // review drops the agreement, so the customer has to come through here again after a change of
  // terms.
  const terms = way(
    keyFactsText.Hdr_AKeyFactTC_UPL,
    tagged(loan.get600TermsClickSiteCatalyst, open(`lvq-pg-${road}-605`)),
    { icon: 'c-document' },
  );

  // Each guard asks for what an earlier step has left in the road's state: the application for the
  // purpose, the purpose for the amount, a plan for the plans, then the review and at last the
  // decision. Once there is a decision, `hasApplication` is false, so going back to the purpose
  // page leads to the start and not to a second booking of the same application. No page here
  // calls `reviewLoan`, so a step elsewhere on the road has to do it before the review page opens,
  // or its guard turns the customer away.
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
        ...(own.offer ? [subline(own.offer)] : []),
        subline(loan.offerText),
      ],
      footer: [text.Btn_GetStarted, own.getStarted],
      onBack: leave,
    }),

    purpose: formPage({
      title: purposeText.Txt_Uplxsell160_Header0,
      entry: onlyIf(loan.hasApplication, start),
      fields: [
        choice(loanText.Lbl_Purpose, loan.purposeField, open(`lvq-pg-${road}-165`)),
        way(text.Lnk_Terms, tell(loan.openTnCWebView), { icon: 'c-document' }),
      ],
      submit: [loanText.Btn_Continue, open(`lvq-pg-${road}-170`), { enabled: loan.hasPurpose }],
    }),

    purposes: pickerSheet({
      title: purposesText.Txt_Uplxsell165_Header,
      entry: onlyIf(loan.hasApplication, start),
      options: loan.purposes,
      onPick: tell(loan.loanPurposeDynamicConfigV2, { then: close() }),
    }),

    amount: formPage({
      title: amountText.Txt_Header,
      entry: onlyIf(loan.hasPurpose, start),
      fields: [
        field(loanText.Lbl_Amount, loan.amountField, tell(loan.updateLoanAmount), {
          kind: 'amount',
          onLeave: tell(loan.leaveAmount),
        }),
        choice(
          text.Lbl_Repayment,
          loan.repaymentField,
          tagged(loan.getMonthlyClickSiteCatalyst, open(`lvq-pg-${road}-210`)),
          { when: loan.hasPlan },
        ),
        note(loan.rateText),
        way(
          questionsText.Txt_UplXsellBkHaveAQuestion,
          tagged(loan.getQuestionClickSiteCatalyst, open(`lvq-pg-${road}-220`)),
          { icon: 'c-help', when: loan.hasQuestions },
        ),
      ],
      submit: [loanText.Btn_Continue, open(`lvq-pg-${road}-300`), { enabled: loan.hasPlan }],
    }),

    plans: pickerSheet({
      title: plansText.Txt_UplXsellMonthlyRepaymentDesc,
      entry: onlyIf(loan.hasPlan, start),
      options: loan.installmentOptions,
      onPick: tell(loan.selectInstallmentOption, { then: close() }),
    }),

    questions: asSheet(
      faqPage({
        title: questionsText.Txt_UplXsellBkHaveAQuestion,
        questions: loan.questions,
      }),
    ),

    schedule: asSheet(
      menuPage({
        title: scheduleText.Txt_UplXsellBkRepaySchHeading,
        entry: onlyIf(loan.hasSchedule, start),
        rows: [details(loan.scheduleRows)],
        footer: [loanText.Btn_Done, close()],
      }),
    ),

    review: reviewPage({
      title: reviewText.Hdr_UplXsellReviewTitle,
      entry: onlyIf(loan.hasReview, start),
      intro: loan.whatToRead,
      details: loan.summary,
      blocks: [schedule, terms],
      confirm: [...own.book, { enabled: loan.canBook }],
    }),

    terms: confirmSheet({
      title: keyFactsText.Hdr_AKeyFactTC_UPL,
      entry: onlyIf(loan.hasReview, start),
      intro: text.Txt_Terms,
      blocks: [
        way(keyFactsText.Txt_TC_desc_link_UPL, tell(loan.openKftcPdf), { icon: 'c-document' }),
        way(keyFactsText.Txt_kftc_TCHrd_UPL, tell(loan.openKftcPromoPdf), { icon: 'c-document' }),
      ],
      confirm: [text.Btn_Agree, tell(loan.agree, { then: close() })],
    }),

    paidOut: resultPage({
      title: own.done,
      tag: completed(road),
      entry: call(loan.showOutcome, {
        paidOut: enter,
        received: open(`lvq-pg-${road}-received`),
        declined: open(`lvq-pg-${road}-declined`),
        start,
      }),
      message: own.message,
      details: loan.receipt,
      done: [loanText.Btn_Done, leave],
    }),

    received: resultPage({
      kind: 'pending',
      title: text.Hdr_Received,
      entry: onlyIf(loan.hasDecision, start),
      message: loan.outcomeText,
      details: loan.receipt,
      done: [loanText.Btn_Done, leave],
      also: own.papers,
    }),

    declined: resultPage({
      kind: 'nothing',
      title: text.Hdr_Declined,
      entry: onlyIf(loan.hasDecision, start),
      message: text.Txt_Declined,
      done: [loanText.Btn_Done, leave],
    }),

    refused: errorSheet({
      title: loanText.Hdr_Refused,
      done: [text.Btn_Close, tagged(loan.getCloseOrDoneClickSiteCatalyst, close())],
    }),

    none: unavailablePage({ title: text.Hdr_None, message: text.Txt_None }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start }),
  };
}
