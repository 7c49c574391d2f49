// @vitest-environment node
import Big from 'big.js';
import { beforeEach, expect, it } from 'vitest';
import { addDays } from '#base/days';
import type { Books } from './books/books';
import { type Customer, openCustomers } from './books/customers';
import { bookPlan, chosenOf, lend, offersFor, statementReference } from './books/instalments';
import type { Account } from './books/records';
import { cancelUnderReview, cardStatementsOf, cardTransactionsOf, sideOf } from './card-ledger';
import { marketNamed } from './markets';

const market = marketNamed('RU');
let books: Books;
let card: Account;

// The tests post into these books, so each starts from a new call of openCustomers.
beforeEach(() => {
  ({ books } = openCustomers(market)[0] as Customer);
  card = books.accounts('card')[0] as Account;
});

/**
 * A function and not a value: the statements are worked out again at each call, so that what was
 * posted in between shows.
 */
const latest = () => {
  const [statement] = cardStatementsOf(books, card, market);
  if (!statement) throw new Error('There is no statement.');
  return statement;
};

it('takes payments and plans off what a statement leaves to pay', () => {
  const { outstandingBalance: before, statementDate } = latest();
  books.post({ from: 'Another bank', to: card, amount: '1000', description: 'Card payment' });
  const paid = Number(before) - 1000;
  // A payment larger than what was left brings it down to zero, not below.
  expect(Number(latest().outstandingBalance)).toBeCloseTo(Math.max(0, paid));

  // A card's balance is negative while money is owed, so neg gives the whole debt as the amount of
  // the plan.
  const offer = chosenOf(offersFor('purchase', card, books.balance(card).neg()), '6');
  bookPlan(books, offer, { references: [statementReference(statementDate)], description: 'Statement' });
  expect(latest()).toMatchObject({
    outstandingBalance: '0.00',
    minimumDueAmount: '0.00',
    eligibleForEqualPaymentPlans: [{ eligibleForEqualPaymentPlan: 'KT_CONVERTED' }],
  });
  // The plan was for the side in the market's own money. The dollar side of the same card must not
  // appear as converted.
  const inDollars = cardStatementsOf(books, sideOf(card, 'USD'), market);
  expect(inDollars[0]?.eligibleForEqualPaymentPlans[0]?.eligibleForEqualPaymentPlan).toBe('NOT_ELIGIBLE');
});

it('asks for no more of a statement than instalments have left', () => {
  const { outstandingBalance, statementDate } = latest();
  // The plan covers all but 1 of what is left, so the minimum due has to shrink to that 1.00 as
  // well.
  const offer = chosenOf(offersFor('purchase', card, new Big(outstandingBalance).minus(1)), '6');
  bookPlan(books, offer, { references: [statementReference(statementDate)], description: 'Statement' });
  expect(latest()).toMatchObject({ outstandingBalance: '1.00', minimumDueAmount: '1.00' });
});

// Days are counted from the statement's.
it.each([
  { of: 'its month, and not what was bought since', bought: [-3, 1], bookedOn: 2 },
  { of: 'earlier months', bought: [-40], bookedOn: 2 },
  { of: 'earlier months, with a payment since', bought: [-40], paidOn: -5, bookedOn: 2 },
  { of: 'earlier months, and did so before', bought: [-40], bookedOn: -20 },
])('takes off a statement once what a plan pays of $of', ({ bought, paidOn, bookedOn }) => {
  const { statementDate } = latest();
  const dayAt = (days: number) => addDays(statementDate, days);
  const buy = (days: number, amount = 1000) =>
    books.post({ from: card, to: 'Shop', amount, description: 'Shop', date: dayAt(days) });
  // Leaves plenty to pay, so that a payment and a plan of a few thousand can't bring the statement
  // to zero and hide a wrong sum.
  buy(-1, 50_000);
  const references = bought.map((days) => buy(days));
  if (paidOn)
    books.post({ from: 'Another bank', to: card, amount: 1000, description: 'Paid', date: dayAt(paidOn) });
  // Read after the purchases and the payment but before the plan, so the difference at the end is
  // the plan's alone.
  const { outstandingBalance: before } = latest();
  const amount = new Big(1000).times(bought.length);
  const offer = chosenOf(offersFor('purchase', card, amount, dayAt(bookedOn)), '6');
  bookPlan(books, offer, { references, description: 'Shop' });
  // The same 1000 in each case. In the first the plan is for 2000, but one of its two purchases
  // was made the day after the statement and is no part of it.
  expect(latest().outstandingBalance).toBe(new Big(before).minus(1000).toFixed(2));
});

it('asks for one instalment of a loan with each statement, and gives no points for that or for fees', () => {
  const { statementDate, ...before } = latest();
  // 12,000 in 6 instalments makes 2000 each. The statement has to grow by one of them, not by the
  // whole loan.
  const offers = offersFor('partner', card, new Big(12_000), addDays(statementDate, -40));
  lend(books, chosenOf(offers, '6'), 'Another bank');
  expect(latest().statementBalance).toBe(new Big(before.statementBalance).plus(2000).toFixed(2));
  books.post({ from: card, to: 'Quenlo', amount: 1000, description: 'Annual fee', date: statementDate });
  // The points are compared with those from before the loan, so this covers both the instalment
  // and the fee.
  expect(latest().currentMonthEarnedRewardPoint).toBe(before.currentMonthEarnedRewardPoint);
});

it('tells with each statement what was paid before the next', () => {
  // Passes over the first entry, the one that latest takes. The two after it were paid in full, so
  // balance and payment agree: 396.50 and 19.90.
  const [, before, first] = cardStatementsOf(books, sideOf(card, 'USD'), market);
  expect(before).toMatchObject({ statementBalance: '396.50', paymentAndCreditReceived: '396.50' });
  expect(first).toMatchObject({ statementBalance: '19.90', paymentAndCreditReceived: '19.90' });
});

it.each([
  ['SG', 'ELIGIBLE'],
  ['RU', 'NOT_ELIGIBLE'],
] as const)('says in %s that a pending purchase is %s for instalments', (name, expected) => {
  const reference = books.post({
    from: card,
    to: 'Piano House',
    amount: 5000,
    description: 'Piano House',
    isPending: true,
  });
  // Only the market given here differs between the two cases. The books are those opened for RU in
  // both.
  const told = () =>
    cardTransactionsOf(books, card, marketNamed(name)).find(
      ({ transactionReferenceId }) => transactionReferenceId === reference,
    )?.eligibleForEqualPaymentPlan;
  expect(told()).toBe(expected);
  // Pays all but 4999 of the debt. That is 1 less than the purchase of 5000, so it can't be turned
  // into instalments any more, not even in SG.
  const amount = books.balance(card).neg().minus(4999);
  books.post({ from: 'Another bank', to: card, amount, description: 'Card payment' });
  expect(told()).toBe('NOT_ELIGIBLE');
});

it('gives back once what the customer does not want looked into', () => {
  const listed = () => cardTransactionsOf(books, card, market);
  const doubtful = listed().find((one) => one.transactionStatus === 'UNDER_REVIEW');
  // expect.fail throws, so a missing entry ends the test here with a clear message.
  const { transactionReferenceId, transactionAmount } = doubtful ?? expect.fail('Nothing is under review.');
  // Taken before the cancelling, to compare with afterwards: balance and available money rise by
  // the amount, while the latest statement stays as it was.
  const [owed, free, statement] = [books.balance(card), books.available(card), latest()];
  cancelUnderReview(books, card, transactionReferenceId);
  expect(books.balance(card)).toEqual(owed.plus(transactionAmount));
  expect(books.available(card)).toEqual(free.plus(transactionAmount));
  expect(latest()).toEqual(statement);
  expect(listed().map((one) => one.transactionReferenceId)).not.toContain(transactionReferenceId);
  // A second call has to throw, or the same amount would be given back twice. The text need only
  // be part of the message.
  expect(() => cancelUnderReview(books, card, transactionReferenceId)).toThrow('no longer');
});
