/** What the customer pays back in instalments, and what he has paid back. */
import Big from 'big.js';
import { expect, it } from 'vitest';
import { addMonths, today } from '#base/days';
import { bookPlan, chosenOf, lend, offersFor } from '#stand-ins/bank/books/instalments';
import {
  answer,
  bank,
  fill,
  look,
  lookAtBothSizes,
  open,
  press,
  read,
  start,
  takeWay,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('shows loans and purchases, those that are paid back, and what belongs to each', async () => {
  await start({ market: 'RU', signedOn: true });
  const { books } = bank.customer();
  const [card] = books.accounts('card');
  if (!card) throw new Error('The customer has no card');
  // Three monthly instalments that began four months ago have all fallen due by today. That puts
  // this plan among the past ones, as "3 of 3".
  const longAgo = offersFor('purchase', card, new Big(6000), addMonths(today(), -4));
  bookPlan(books, chosenOf(longAgo, '3'), {
    references: ['an old one'],
    description: 'Tallow Lane Bicycles',
  });

  await open();
  // Fails one call, so "Try again" gets through. It also leaves the status 500 in the console that
  // the last line of this test lets pass.
  bank.trouble('cardsinstalments/loanSummary', 'fault');
  await takeWay('Your instalments');
  await read("We can't show your instalments right now");
  await press('Try again');
  await read('Past instalments');
  await lookAtBothSizes('purchases');
  await tapRow(/^Tallow Lane/);
  await read('3 of 3');
  await press('Close');
  await tapRow(/^Oakline Furniture/);
  await read('2 of 6');
  await lookAtBothSizes('one purchase');
  await tapRow('Your agreement');
  await title('We have no agreement to show').waitFor();
  await look('no agreement');
  await answer('Close');
  await tapRow('Repayment schedule');
  // The schedule runs to the last instalment, while the purchase itself stands at 2 of 6: those
  // still to come are listed too.
  await read('6 of 6');
  await look('schedule');
  await press('Done');
  await tapRow('Questions and answers');
  await read('Can I change my plan?');
  await look('questions');

  // Lent only now, so that the part above sees a customer with purchases alone. With a loan in the
  // books the page starts with the loans, and the purchases need a press of their own.
  lend(books, chosenOf(offersFor('loan', card, new Big(20_000)), '12'), 'Another bank');
  await open();
  await takeWay('Profile and settings');
  await fill({ 'Search or pick one below': 'repayment schedule' });
  await tapRow('Your instalments');
  await read('Loan on card');
  await lookAtBothSizes('loans');
  await press('Purchases');
  await read('Oakline Furniture');
  expect(unexpected(/status of 500/)).toEqual([]);
});
