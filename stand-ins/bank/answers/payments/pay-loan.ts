/*
 * Answers the calls by which a customer pays back a loan. The accounts call lists the loans still
 * owed beside the accounts that can pay them, and the rate call quotes between two of these.
 * Preprocess parses the entered payment, checks it and stores it as an order, handing back a
 * control flow id. The payment call runs behind a proof, takes that stored order and books it, so
 * its amounts and parties come from the review and not from the last request.
 */
import type Big from 'big.js';
import * as v from 'valibot';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/books';
import { payerIn, payingAccounts } from '#stand-ins/bank/books/cash-accounts';
import type { Account } from '#stand-ins/bank/books/records';
import {
  accountsIn,
  debitFor,
  isDue,
  payAndPlan,
  rateFor,
  recurrence,
  type Terms,
  termsOf,
} from '#stand-ins/bank/payment-terms';
import { orders } from '#stand-ins/bank/orders';
import { shownBalance } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/**
 * A loan that is paid off drops out here, and so it is neither listed nor found as a destination.
 */
const owedLoans = ({ customer: { books } }: ServiceCall) =>
  books.accounts('loan').filter((loan) => shownBalance(books, loan).gt(0));

function accounts(call: ServiceCall): Answer<'payments/getLoanAccounts'> {
  const { books } = call.customer;
  return {
    destinationSourceAcctCombinations: owedLoans(call).map((loan) => ({
      destinationAccountId: loan.id,
      destinationAccountCurrencyCode: loan.currency,
      outstandingBalance: decimalText(shownBalance(books, loan), loan.currency),
      sourceAccountIds: payingAccounts(call).map(({ id }) => ({ sourceAccountId: id })),
    })),
    sourceAccounts: payingAccounts(call).map((account) => ({
      sourceAccountId: account.id,
      sourceAccountCurrencyCode: account.currency,
      availableBalance: decimalText(books.available(account), account.currency),
    })),
  };
}

/**
 * Both sides are looked up in the same lists that the accounts call offers, for the quote as well
 * as for the payment.
 */
const between = (call: ServiceCall, sent: { sourceAccountId: string; destinationAccountId: string }) => ({
  from: payerIn(payingAccounts(call), sent.sourceAccountId),
  to: oneOf(owedLoans(call), sent.destinationAccountId),
});

/**
 * Two sums for one payment: received is what was entered, in the loan's currency, and is held
 * against the debt. Amount is what debitFor makes of it, and is held against the funds of the
 * paying account.
 */
interface Order extends Terms {
  readonly from: Account;
  readonly to: Account;
  readonly amount: Big;
  readonly received: Big;
}

const payments = orders<Order>();

/**
 * Parsing throws on input of another shape. The schedule date must look like 2030-01-31, but the
 * schema doesn't tie its presence to FUTURE_DATE.
 */
const request = v.object({
  sourceAccountId: v.string(),
  destinationAccountId: v.string(),
  transactionAmount: v.string(),
  quoteId: v.optional(v.string()),
  paymentScheduleType: v.picklist(['IMMEDIATE', 'FUTURE_DATE']),
  futureDatedTransaction: v.optional(v.object({ scheduleDate: v.pipe(v.string(), v.isoDate()) })),
  standingInstruction: v.optional(recurrence),
});

function preprocess(call: ServiceCall): Answer<'payments/getLoanPreprocess'> {
  const { books } = call.customer;
  const sent = v.parse(request, call.body);
  const parties = between(call, sent);
  const received = amountOf(sent.transactionAmount, parties.to.currency);
  const isLater = sent.paymentScheduleType === 'FUTURE_DATE';
  // A later payment without a date still passes a string, which keeps it distinct from the
  // undefined of an immediate one.
  const terms = termsOf(
    isLater ? (sent.futureDatedTransaction?.scheduleDate ?? '') : undefined,
    sent.standingInstruction,
  );
  const amount = debitFor(call, { ...parties, ...terms, quoteId: sent.quoteId }, received);
  // Paying exactly what is owed is allowed: with 500 owed, 500 passes and 500.01 is refused.
  if (received.gt(shownBalance(books, parties.to))) throw tooMuch();
  // A later payment needn't be covered by what the account holds today.
  if (!isLater) books.checkFunds(parties.from, amount);
  return { controlFlowId: payments.review(call, { ...parties, ...terms, amount, received }) };
}

const tooMuch = () => new Refusal('OVERPAID', 'This is more than you owe on this loan.');

function book(
  call: ServiceCall,
  { date, repeats, times, ...payment }: Order,
): Answer<'payments/loanPayment'> {
  // The debt may have shrunk since the review. If 400 was reviewed while 500 was owed, and another
  // payment has left 100, this one is refused. A payment that isn't due yet skips the test.
  if (isDue(date) && payment.received.gt(shownBalance(call.customer.books, payment.to))) throw tooMuch();
  const description = 'Loan payment';
  return { transactionReferenceId: payAndPlan(call, { ...payment, description }, { date, repeats, times }) };
}

/** Customers pay back more of their loans, or earlier, than they have to. */
export const payLoan: Answers = {
  ways: [{ group: 'Payments', label: 'Pay a loan', key: 'LUMORA_PAYLOAN', shows: 'Pay a loan' }],
  services: {
    'payments/getLoanAccounts': accounts,
    'payments/fxratePayLoandetails': (call) => rateFor(call, between(call, accountsIn(call))),
    'payments/getLoanPreprocess': preprocess,
    'payments/loanPayment': protect('authentication/payLoan', (call) =>
      payments.confirm(call, (order) => book(call, order)),
    ),
  },
};
