/** The pages on which a customer borrows on a card or a credit line, for the `CardLoanProvider` of such a loan. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import type { Block, PageDocument } from '#core/domains/page';
import { unlessLocked } from '#domains/cards/locked-card/public';
import {
  asSheet,
  block,
  call,
  close,
  details,
  errorSheet,
  field,
  formPage,
  heading,
  leave,
  menuPage,
  type Methods,
  onlyIf,
  open,
  resultPage,
  reviewPage,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import type { PageStep } from '#lumora/builders/page';
import type { Offer } from '#lumora/builders/needs';
import type { Caption, Method } from '#lumora/builders/provider';
import type { Step } from '#lumora/builders/steps';
import type { Entry } from '#lumora/providers/calls';
import type { CardLoanProvider } from './card-loan-provider';
import { agreementText, loanText as text } from './texts';

/**
 * Without `prepare`, so a page that tries to call it does not compile.
 */
type Loans = Methods<Omit<CardLoanProvider, 'prepare'>>;

/** Of the features that bring such pages. */
type Road = 'tandrill' | 'balancetransfer';

/** To whatever the bank still has to know before it can say what a loan costs. */
export const onwards = (loan: Loans, road: Road): Step =>
  call(loan.goOn, {
    accounts: open(`${road}-150`),
    income: open(`${road}-190`),
    amount: open(`${road}-200`),
  });

/**
 * Where the bank's answer stays unknown, the customer goes to the start and sees neither the page
 * for a booked loan nor the refusal. A caller may give another refusal; otherwise it is page 900
 * of the road.
 */
export const booking = (loan: Loans, road: Road, start: Step, refused = open(`${road}-900`)): Step =>
  call(loan.bookLoan, { booked: open(`${road}-700`), refused, unknown: start });

/**
 * Either a fixed tag, or a provider's method that makes one when it is needed, for tags that hang
 * on what the customer chose.
 */
type Tag = SiteCatalystData | Method<() => SiteCatalystData>;

/**
 * What differs between the loans that share these pages. What is optional has a fallback in
 * `cardLoanPages`: the usual check on entry, `hasAmount` for the button, the full receipt, and no
 * tag at all.
 */
interface Own {
  /** Where the road begins. */
  readonly start: Step;
  /** Where links lead past the start. */
  readonly entries?: Readonly<Record<'accounts' | 'amount', Step<Offer<Entry>>>>;
  /** What else there is to say beside the amount, and whether he has. */
  readonly fields?: readonly Block[];
  /**
   * Takes the place of `hasAmount` and is not added to it, so a loan that gives its own has to
   * check the amount as well.
   */
  readonly canGoOn?: Loans['hasAmount'];
  /** Once the plan is chosen. */
  readonly payOut: Step;
  /**
   * Has no condition of its own: `cardLoanPages` adds `canBook`, so no loan can leave that out.
   */
  readonly confirm: readonly [text: Caption, then: PageStep];
  /** Below what is about to be borrowed. */
  readonly review?: readonly Block[];
  readonly booked: Caption;
  readonly bookedMessage: Caption;
  /** Below the loan's reference, in place of all lines. */
  readonly summary?: Block;
  /**
   * A step whose tag is missing runs as it is. `booked` differs from the others: it goes to the
   * result page itself and not to a step.
   */
  readonly tags?: Readonly<
    Partial<Record<'plans' | 'choosePlan' | 'schedule' | 'agreement' | 'booked', Tag>>
  >;
}

/**
 * Registered by the numbers that the bank gives such pages: 190 is `income`, 200 `amount`, 210 `plans`, 400 `review`,
 * 410 `schedule`, 700 `borrowed` and 900 `refused`. The others have their names.
 */
export function cardLoanPages(loan: Loans, road: Road, own: Own) {
  const { start, tags = {} } = own;
  // Gives back the same step where there is no tag, so callers need not check.
  const noting = (tag: Tag | undefined, then: Step): Step => (tag ? tagged(tag, then) : then);
  const refused = open(`${road}-900`);
  // One way for both the plans and the review. It shows only once a plan is chosen, as there is no
  // schedule to open before that.
  const schedule = way(
    text.Lnk_Schedule,
    noting(tags.schedule, call(loan.openSchedule, { schedule: open(`${road}-410`), refused })),
    { icon: 'c-calendar', when: loan.hasPlan },
  );

  // The customer goes from the accounts to the income or straight to the amount, as
  // `chooseAccount` answers, then to the plans, the loan's own `payOut`, the review and the
  // booking. The pages along this road check on entry that the step before has left what they
  // need, and otherwise lead to `start`: opening the plans without `hasPlans` begins again. A
  // loan's own `entries` replace that check for the accounts and the amount, so they must do it
  // themselves.
  return {
    accounts: menuPage({
      title: text.Hdr_Accounts,
      entry: own.entries?.accounts ?? onlyIf(loan.hasAccounts, start),
      intro: loan.accountsText,
      rows: [
        ways(
          loan.accountRows,
          call(loan.chooseAccount, {
            income: open(`${road}-190`),
            amount: open(`${road}-200`),
          }),
        ),
      ],
    }),

    income: formPage({
      title: text.Hdr_Income,
      entry: onlyIf(loan.hasAccount, start),
      intro: text.Txt_Income,
      fields: [field(text.Lbl_Income, loan.incomeField, tell(loan.enterIncome), { kind: 'amount' })],
      submit: [
        text.Btn_Continue,
        call(loan.checkCredit, { passed: open(`${road}-200`), refused }),
        { enabled: loan.hasIncome },
      ],
    }),

    amount: formPage({
      title: text.Hdr_Amount,
      entry: own.entries?.amount ?? onlyIf(loan.hasAccount, start),
      fields: [
        heading(loan.accountName),
        field(text.Lbl_Amount, loan.amountField, tell(loan.enterAmount), {
          kind: 'amount',
          onLeave: tell(loan.leaveAmount),
        }),
        ...(own.fields ?? []),
      ],
      submit: [
        text.Btn_Continue,
        noting(tags.plans, call(loan.getPaymentPlan, { plans: open(`${road}-210`), refused })),
        { enabled: own.canGoOn ?? loan.hasAmount },
      ],
    }),

    plans: formPage({
      title: text.Hdr_Plans,
      entry: onlyIf(loan.hasPlans, start),
      fields: [
        block('tandrill', {
          from: loan.planOptions,
          on: { singleItemCheckBoxTick: tell(loan.callPlanWithTenor) },
        }),
        schedule,
      ],
      submit: [text.Btn_Continue, noting(tags.choosePlan, own.payOut), { enabled: loan.hasPlan }],
    }),

    schedule: asSheet(
      menuPage({
        title: text.Hdr_Schedule,
        entry: onlyIf(loan.hasSchedule, start),
        rows: [details(loan.scheduleRows)],
        footer: [text.Btn_Done, close()],
      }),
    ),

    review: reviewPage({
      title: text.Hdr_Review,
      entry: onlyIf(loan.hasReview, start),
      intro: loan.whatToRead,
      details: loan.summary,
      blocks: [
        schedule,
        way(agreementText.Txt_UVROBkPDF_TNC_Header, noting(tags.agreement, tell(loan.openUserAgreementPdf)), {
          icon: 'c-document',
          when: loan.takesAgreement,
        }),
        ...(own.review ?? []),
      ],
      confirm: [...own.confirm, { enabled: loan.canBook }],
    }),

    borrowed: resultPage({
      title: own.booked,
      tag: tags.booked,
      entry: onlyIf(loan.isBooked, start),
      message: own.bookedMessage,
      details: own.summary ? loan.reference : loan.receipt,
      blocks: own.summary && [own.summary],
      done: [text.Btn_Done, leave],
      also: [text.Btn_Instalments, tell(loan.openInstalments), { when: loan.hasInstalments }],
    }),

    refused: errorSheet({ title: text.Hdr_Refused }),

    none: unavailablePage({ title: text.Hdr_None, message: text.Txt_None, entry: unlessLocked }),

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start }),
  } satisfies Record<string, PageDocument>;
}
