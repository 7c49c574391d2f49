/*
 * Searches, filters and opens card transactions, and checks what the screen says against the
 * bank's own books. Each journey starts signed on, at a list that has loaded, and some then
 * arrange a failure in the bank just before the press that meets it. Screen and books share one
 * customer, so a cancellation or a payment with points must show in both.
 */
import { beforeEach, expect, it } from 'vitest';
import { today } from '#base/days';
import {
  answer,
  bank,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
  look,
  open,
  openScreen,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * Gives the customer's first card along with his books. expect.fail never returns, so callers get
 * a card that can't be undefined.
 */
const theCard = () => {
  const { books } = bank.customer();
  const [card] = books.accounts('card');
  return { books, card: card ?? expect.fail('He has no card.') };
};

beforeEach(async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Card transactions');
  // Waiting for a known shop makes sure that the list is there before a journey taps a row.
  await read('Juniper Coffee');
});

it('finds what was paid, and tells what it comes to', async () => {
  await look('transactions');
  await fill({ 'Search transactions': 'oakline' });
  await read(/^\d found$/);
  await look('search');
  await fill({ 'Search transactions': '' });
  await press('Filter');
  // One day without the other is refused, so the sheet stays open with its message. Once From is
  // emptied both days are missing, which is allowed, and the amount alone filters.
  await fill({ 'Amount from': '2000', From: today() });
  await press('Apply');
  await read('Please choose both days, or none.');
  await fill({ From: '' });
  await tap(dialog().getByText('Money received'));
  await look('filter');
  await press('Apply');
  await read('Trattoria Sole');
  // A card payment is money received, which the filter now leaves out. The count doesn't wait, so
  // it has to follow the read of a row that passes the filter.
  expect(await page.getByText('Card payment').count()).toBe(0);
  await press('Filter');
  await press('Clear filter');

  await press('Show older transactions');
  await read('Balance brought forward');
  await read('These are all transactions.');

  await tap(page.getByText('Another card'));
  await tap(row('Cashback Card'));
  await read('Harbour Fuel');
  await look('another card');
  expect(complaints).toEqual([]);
});

it('cancels what the bank still looks into, and pays with points', async () => {
  const { books, card } = theCard();
  // Taken before the cancellation. A purchase lowers the balance of a card, so giving it back must
  // leave a greater one.
  const owed = books.balance(card);
  await tap(row(/Harbourline Antiques/));
  await read('We are looking into this transaction.');
  await look('under review');
  await press('Cancel this transaction');
  await press('Cancel transaction');
  await read('You have cancelled this transaction.');
  await look('cancelled');
  expect(books.balance(card).gt(owed)).toBe(true);
  await press('Close');

  // Copies the number now, because the card is the bank's own object and its points change with
  // the payment.
  const { points } = card;
  await tap(row(/Greenway Pharmacy/));
  await answer(/^Pay with points/);
  await look('points');
  // The refusal meets one attempt only. The sheet stays open after it, so the same button can be
  // pressed again.
  bank.trouble('rewardsRedeem/payWithPoints', 'refusal');
  await tap(dialog().getByRole('button', { name: 'Pay with points', exact: true }).last());
  await read("We haven't used your points.");
  // This fails after the points are taken: the payment has to be reported as done even if the new
  // balances can't be fetched.
  bank.trouble('payments/refreshProfile', 'fault');
  await tap(dialog().getByRole('button', { name: 'Pay with points', exact: true }).last());
  await heading('Paid with points').waitFor();
  await look('paid with points');
  await press('Done');
  // Although the bank can't say now how the accounts stand.
  await read('Points for Greenway Pharmacy');
  expect(card.points).toBeLessThan(points);
  expect(unexpected(/REFUSED|refreshProfile|refreshed/)).toEqual([]);
});

it('opens a transaction again after a look at its instalments, and nowhere else', async () => {
  await openScreen('postlogin/dashboard/dashboard_101');
  await press('See all transactions');
  await read('Show older transactions');
  await tap(row(/Trattoria Sole/));
  await answer(/^Pay in instalments/);
  await title('Choose your plan').waitFor();
  // Going back from the plans opens the transaction again by itself, without a tap on its row.
  await press('Back');
  await read('Original amount');
  await answer('Close');
  await read('You can pay many of your purchases with what your card has earned.');
  await look('a tip');
  await tap(row(/Trattoria Sole/));
  await read('Original amount');
  // Here the transaction is left open and the browser goes back: the statement must appear with no
  // dialog over it.
  await page.goBack();
  await title('Statement').waitFor();
  expect(await dialog().count()).toBe(0);

  await press('Show Cashback Card');
  await press('See all transactions');
  // Without this wait the reload could hit the statement's address. After the reload the list must
  // still be that of the Cashback Card.
  await page.waitForURL(/transactions/);
  await page.reload();
  await read(/^Cashback Card/);
  // A link to another card, while this one shows.
  await page.evaluate(`openDeeplink('CARDTXN', { cardId: '${theCard().card.id}' })`);
  await read(/^Platinum Card/);
  expect(complaints).toEqual([]);
});

it('shows the report of a payment to whoever proves himself', async () => {
  await tap(row(/Card payment/));
  await answer(/^Payment report/);
  await giveCodeByMessage();
  await title('Payment report').waitFor();
  expect(complaints).toEqual([]);
});
