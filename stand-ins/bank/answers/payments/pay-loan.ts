import type Big from 'big.js';
import * as v from 'valibot';
import { addMonths, type Day, today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { amountOf, decimalText } from '#stand-ins/bank/books/amounts';
import { oneOf } from '#stand-ins/bank/books/cash-accounts';
import { nextOf } from '#stand-ins/bank/books/planned';
import { quoteFor, takeQuote } from '#stand-ins/bank/books/quotes';
import type { Account, Scheduled } from '#stand-ins/bank/books/records';
import { orders } from '#stand-ins/bank/orders';
import { payChecked } from '#stand-ins/bank/payments';
import { masked, shownBalance } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** In any currency: what is paid is exchanged. */
const sources = ({ customer }: ServiceCall) =>
  customer.books
    .accounts('current', 'savings')
    .filter(({ status, silence }) => status === 'active' && !silence);

const owedLoans = ({ customer: { books } }: ServiceCall) =>
  books.accounts('loan').filter((loan) => shownBalance(books, loan).gt(0));

const named = (account: Account) => ({
  accountId: account.id,
  accountName: account.name,
  displayAccountNumber: masked(account),
});

function accounts(call: ServiceCall): object {
  const { books } = call.customer;
  return {
    destinationSourceAcctCombinations: owedLoans(call).map((loan) => ({
      ...named(loan),
      destinationAccountCurrencyCode: loan.currency,
      outstandingBalance: decimalText(shownBalance(books, loan), loan.currency),
      sourceAccountIds: sources(call).map(({ id }) => id),
    })),
    sourceAccounts: sources(call).map((account) => ({
      ...named(account),
      sourceAccountCurrencyCode: account.currency,
      availableBalance: decimalText(books.available(account), account.currency),
    })),
  };
}

const between = (call: ServiceCall, sent: { sourceAccountId: string; destinationAccountId: string }) => ({
  from: oneOf(sources(call), sent.sourceAccountId),
  to: oneOf(owedLoans(call), sent.destinationAccountId),
});

const parties = { sourceAccountId: v.string(), destinationAccountId: v.string() };

const wish = v.object({
  ...parties,
  amount: v.string(),
  indicator: v.picklist(['SOURCE_ACCOUNT_CURRENCY', 'DESTINATION_ACCOUNT_CURRENCY']),
});

function rate(call: ServiceCall): object {
  const sent = v.parse(wish, call.body);
  const isReceived = sent.indicator === 'DESTINATION_ACCOUNT_CURRENCY';
  return quoteFor(call, { ...between(call, sent), sent: sent.amount, isReceived });
}

interface Order extends Pick<Scheduled, 'repeats' | 'times'> {
  readonly from: Account;
  readonly to: Account;
  readonly amount: Big;
  readonly received: Big;
  readonly date: Day;
}

const payments = orders<Order>();

const request = v.object({
  ...parties,
  amount: v.string(),
  quoteId: v.optional(v.string()),
  paymentScheduleType: v.picklist(['IMMEDIATE', 'FUTURE_DATE']),
  scheduleDate: v.optional(v.pipe(v.string(), v.isoDate())),
  recurrence: v.optional(
    v.object({
      frequency: v.picklist(['weekly', 'monthly']),
      noOfPayments: v.optional(v.pipe(v.number(), v.integer(), v.minValue(2), v.maxValue(60))),
    }),
  ),
});

function preprocess(call: ServiceCall): object {
  const { books } = call.customer;
  const {
    amount: sent,
    quoteId,
    paymentScheduleType,
    scheduleDate,
    recurrence,
    ...ids
  } = v.parse(request, call.body);
  const { from, to } = between(call, ids);
  const received = amountOf(sent, to.currency);
  const isToday = paymentScheduleType === 'IMMEDIATE';
  const date = isToday ? today() : (scheduleDate ?? '');
  if (!isToday && (date <= today() || date > addMonths(today(), 12)))
    throw new Refusal('BAD_DATE', 'Please choose a day of the next twelve months.');
  const isExchanged = from.currency !== to.currency;
  if (isExchanged && (!isToday || recurrence))
    throw new Refusal('NOT_LATER', 'From an account in another currency, you can pay today only.');
  const quote = isExchanged ? takeQuote(call, quoteId, from, to) : undefined;
  if (quote && !quote.received.eq(received))
    throw new Refusal('BAD_AMOUNT', 'The rate was given for another amount.', { status: 400 });
  if (received.gt(shownBalance(books, to))) throw tooMuch();
  const amount = quote?.amount ?? received;
  if (isToday) books.checkFunds(from, amount);
  const order = { from, to, amount, received, date };
  return {
    controlFlowId: payments.review(call, {
      ...order,
      repeats: recurrence?.frequency,
      times: recurrence?.noOfPayments,
    }),
  };
}

const tooMuch = () => new Refusal('OVERPAID', 'This is more than you owe on this loan.');

function book(call: ServiceCall, { from, to, amount, received, date, ...recurrence }: Order): object {
  const { books } = call.customer;
  const description = 'Loan payment';
  const isToday = date === today();
  if (isToday && received.gt(shownBalance(books, to))) throw tooMuch();
  const reference = isToday && payChecked(call, { from, to, amount, received, description });
  const next = isToday ? nextOf(recurrence, date) : { ...recurrence, date };
  const id = books.newId();
  if (next) books.scheduled.push({ id, from, to, amount, description, ...next });
  return { transactionReferenceId: reference || id };
}

/** Customers pay back more of their loans, or earlier, than they have to. */
export const payLoan: Answers = {
  ways: [{ group: 'Payments', label: 'Pay a loan', key: 'LUMORA_PAYLOAN', shows: 'Pay a loan' }],
  services: {
    'payments/getLoanPaymentAccounts': accounts,
    'payments/loanPaymentRate': rate,
    'payments/loanPaymentPreprocess': preprocess,
    'payments/loanPayment': protect('authentication/payLoan', (call) =>
      payments.confirm(call, (order) => book(call, order)),
    ),
  },
};
