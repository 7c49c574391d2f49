/** What the bank answers to customers who borrow on a card or a credit line. */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import { type Call, inGroup, type ServiceCall } from './answer';
import { amountOf, decimalText, moneyText, rounded } from './books/amounts';
import { accountsToBorrowOn, leastLoan, leftToBorrow, loanPurposes } from './books/card-loans';
import { oneOf } from '#stand-ins/bank/books/books';
import { chosenOf, lend, type Offer, offersFor, scheduleOf, tooMuchForIncome } from './books/instalments';
import { type PayOut, payOutIn } from './books/pay-outs';
import type { Account } from './books/records';
import { orders } from './orders';
import { pdfBinary } from './pdf';
import { labelOf } from './profile';
import { protect } from './proofs';
import { Refusal } from './refusal';
import { remember } from './sessions';

const money = (amount: Big, { currency }: Account) => decimalText(amount, currency);

/**
 * Both the list of plans and the review spread this into their answers, so a plan reads the same
 * in either.
 */
export const planView = ({ card: account, months, rate, instalment, interest }: Offer) => ({
  tenor: String(months),
  annualRate: rate,
  installmentAmount: money(instalment, account),
  totalInterestAmount: money(interest, account),
});

export const repaymentsOf = (offer: Offer) =>
  scheduleOf(offer).map(({ dueOn, amount, interest, left }) => ({
    installmentDate: dueOn,
    installmentAmount: money(amount, offer.card),
    installmentInterestAmount: money(interest, offer.card),
    outstandingAmount: money(left, offer.card),
  }));

/** What the customer earns in a month, as he has told it in this visit. */
const told = remember((): { income?: Big; isTooLittle?: boolean } => ({}));
/** There the bank lends nothing before it knows. */
const asksIncome = ({ market }: Call): boolean => market.lineage.includes('SG');
/** Whoever was refused for it may have mistyped it. */
const lacksIncome = (call: Call): boolean => {
  // A visit in which nothing was told yet has neither value, and counts as one without an income.
  const { income, isTooLittle = false } = told(call.session.visit);
  // An income of zero is still an object and so passes as told. Only a missing one, or one that a
  // refusal has marked, makes the screens ask.
  return asksIncome(call) && (!income || isTooLittle);
};
/** How much of it instalments may take. */
const shareOfIncome = '0.4';

/**
 * An unknown income throws instead of giving false. Otherwise offersIn would take it for one that
 * is too low and mark it so. An instalment right at the limit fits: 5000 a month allows up to
 * 2000. The mark itself is not looked at here, so after a refusal a smaller loan can still pass on
 * the same income.
 */
const fitsIncome = (call: Call, { instalment }: Offer): boolean => {
  if (!asksIncome(call)) return true;
  const { income } = told(call.session.visit);
  if (!income) throw new Refusal('INCOME_UNKNOWN', 'Please tell us what you earn first.');
  return instalment.lte(income.times(shareOfIncome));
};

/** A loan that is paid out, or one that settles a debt at another bank. */
type Kind = 'loan' | 'balanceTransfer';

/** Credit lines can be drawn again, and cards can't. */
const loanTypesOf = ({ market }: Call, { kind }: Account) => {
  // Elsewhere there is no type to choose, and review refuses a request that names one.
  if (!market.lineage.includes('HK')) return [];
  return kind === 'card' ? (['FLEXIBLE_CLOSURE'] as const) : (['FLEXI'] as const);
};

/**
 * Review looks up the type here for the last line of the agreement, so each type that loanTypesOf
 * can give needs its sentence.
 */
const endings = {
  FLEXI: 'What you have paid back can be drawn again, on the same terms.',
  FLEXIBLE_CLOSURE: 'The interest ends on the day on which you pay back the rest.',
} as const;

/**
 * The loose object keeps the further fields of the disbursement, which payOutIn gets to read. The
 * amount is only checked to be text, as offersIn reads it from the body itself.
 */
const wish = v.object({
  loanAmount: v.string(),
  tenor: v.string(),
  selectedLoanType: v.optional(v.string()),
  loanPurpose: v.optional(v.picklist(loanPurposes.map(({ value }) => value))),
  disbursement: v.looseObject({ disbursalType: v.string() }),
});

/**
 * Kept from the review until the booking, so that the loan is booked on the terms and with the
 * agreement that the customer was shown.
 */
interface Loan {
  readonly offer: Offer;
  readonly payOut: PayOut;
  readonly agreement: string;
}

/** The services of a kind of loan, which stand in this group. */
export function cardLoanServices(kind: Kind, group: 'uvro' | 'balanceTransfer') {
  // Each call of cardLoanServices has its own orders, which its review fills and its bookLoan
  // confirms.
  const loans = orders<Loan>();
  const accountIn = (call: ServiceCall) => oneOf(accountsToBorrowOn(call), call.uri[0]);

  // Plans for an amount, the schedule and the review all come through here, so each of them checks
  // the amount and the income anew against the state of the books at that moment.
  function offersIn(call: ServiceCall): readonly Offer[] {
    const account = accountIn(call);
    const amount = amountOf(call.body['loanAmount'], account.currency);
    if (amount.lt(leastLoan(call.market)) || amount.gt(leftToBorrow(call.customer.books, account)))
      throw new Refusal('BAD_LOAN', "We can't lend you this amount. Please choose another one.");
    // A longer term can pass where a shorter one fails, because only offers whose own instalment
    // is too high drop out.
    const offers = offersFor(kind, account, amount).filter((offer) => fitsIncome(call, offer));
    if (offers.length === 0) {
      // This has to be set before the throw. It makes loanEligibility ask for the income again,
      // until creditCheck accepts one and clears it.
      told(call.session.visit).isTooLittle = true;
      throw tooMuchForIncome();
    }
    return offers;
  }

  async function review(call: ServiceCall): Promise<Answer<'uvro/loanReview'>> {
    const { tenor, selectedLoanType, loanPurpose, disbursement } = v.parse(wish, call.body);
    // The choice is made among the offers that fit the income, so a term that was filtered out
    // can't be had by naming it.
    const offer = chosenOf(offersIn(call), tenor);
    const { card: account, amount, months, rate, instalment, interest, total } = offer;
    const isDebt = kind === 'balanceTransfer';
    // A debt can only be settled by paying to a bank account, while a loan needs a purpose. The
    // purpose is required but not kept with the order.
    if (isDebt ? disbursement.disbursalType !== 'BANK_ACCOUNT' : !loanPurpose)
      throw new Refusal('BAD_LOAN', 'The bank cannot read this.', { status: 400 });
    const type = loanTypesOf(call, account).find((one) => one === selectedLoanType);
    // A request without a type goes on, and its agreement gets the general sentence about paying
    // back early.
    if (selectedLoanType && !type)
      throw new Refusal('BAD_LOAN', "We can't lend you this on your account any more. Please begin again.");
    const payOut = payOutIn(call, disbursement, account.currency);
    const price = (one: Big) => moneyText(one, account.currency, call.market);
    // The same document goes into the answer and into the order, from which lend receives it at
    // the booking.
    const userAgreement = await pdfBinary(isDebt ? 'Agreement on a balance transfer' : 'Loan agreement', [
      `Customer: ${call.customer.name}`,
      `Borrowed on: ${labelOf(account)}`,
      `Amount: ${price(amount)}`,
      `Paid to: ${payOut.name}`,
      `${months} monthly instalments of ${price(instalment)}`,
      `Interest: ${rate} percent a year, ${price(interest)} in all`,
      type ? endings[type] : 'You can pay back the rest at any time.',
    ]);
    return {
      controlFlowId: loans.review(call, { offer, payOut, agreement: userAgreement }),
      userAgreement,
      payOutName: payOut.name,
      loanAmount: money(amount, account),
      ...planView(offer),
      totalRepaymentAmount: money(total, account),
      firstInstallmentDate: scheduleOf(offer)[0]?.dueOn,
    };
  }

  return inGroup(group, {
    loanEligibility: (call) => {
      if (call.query.get('lopSupportedAccountGroup') !== 'ALL')
        throw new Refusal('BAD_REQUEST', 'There is no such group of accounts.', { status: 400 });
      return {
        loanEligibilityDetails: accountsToBorrowOn(call).map((account) => {
          const most = leftToBorrow(call.customer.books, account);
          return {
            accountId: account.id,
            lopSupportedAccountGroup: account.kind === 'card' ? 'CARDS' : 'ORLAVINE',
            currencyCode: account.currency,
            minimumAmount: money(leastLoan(call.market), account),
            maximumAmount: money(most, account),
            loanTypes: kind === 'loan' ? loanTypesOf(call, account) : [],
          };
        }),
        loanPurposes,
        uvroFinancialInfo: lacksIncome(call),
      };
    },
    /** The smallest instalment first. Without an amount, for all that the account has left. */
    loanRepaymentPlans: (call) => {
      // Without an amount, offersIn is passed by. Such plans need no income and are not measured
      // against it.
      const { uri, body, customer } = call;
      const account = customer.books.account(uri[0]);
      const offers =
        'loanAmount' in body
          ? offersIn(call)
          : offersFor(kind, account, rounded(leftToBorrow(customer.books, account), account.currency));
      return offers.map((offer) => ({ ...planView(offer), offerIndicator: 'RATEBASED' as const })).reverse();
    },
    // Nothing is stored for a schedule: it is worked out from the amount and the term in the body
    // each time.
    repaymentSchedule: (call) => ({
      repaymentSchedule: repaymentsOf(chosenOf(offersIn(call), call.body['tenor'])),
    }),
    creditCheck: (call) => {
      const account = accountIn(call);
      const income = amountOf(call.body['monthlyIncome'], account.currency);
      // The smallest loan is the measure: an income is good enough if at least one of its
      // instalments takes no more than 0.4 of it.
      const least = offersFor(kind, account, leastLoan(call.market)).map(({ instalment }) => instalment);
      if (least.every((instalment) => instalment.gt(income.times(shareOfIncome)))) throw tooMuchForIncome();
      // Reached only by an income that passed, so a refused one leaves what was told before as it
      // was. Assigning changes the remembered object itself, which later calls of the visit read.
      Object.assign(told(call.session.visit), { income, isTooLittle: false });
      return {};
    },
    loanReview: review,
    bookLoan: protect('authentication/TandrillBooking', (call: ServiceCall) =>
      loans.confirm(call, ({ offer, payOut, agreement }) => ({
        bookLoanReferenceId: lend(call.customer.books, offer, payOut.to, {
          description: kind === 'balanceTransfer' ? 'Balance transfer' : undefined,
          agreement,
        }),
      })),
    ),
  });
}
