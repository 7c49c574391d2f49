/** What a customer has paid his credit card too much comes back to him. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  homeSheet,
  lastRow,
  look,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  title,
  unexpected,
} from '../support/journey';

/**
 * The match is exact because a loose one ignores case and takes parts of a text, so "Deposit
 * account" would also find "Select Your deposit account".
 */
const chip = (name: string) => tap(page.getByText(name, { exact: true }));
/**
 * Returns a polling assertion, not a value: callers await toBe on it, and it asks again until the
 * button has caught up with the last choice.
 */
const canProceed = () => expect.poll(() => button('Proceed').isEnabled());
const submit = 'cashRefund/submit';

it('pays a credit balance back to the destination that shows', async () => {
  await start({ market: 'SG', customer: 'demo-overpaid' });
  const { books } = bank.customer('demo-overpaid');
  const [card, savings] = [books.accounts('card')[1]!, books.accounts('savings')[0]!];
  const before = books.balance(savings);
  await open();
  await takeWay('Cards and accounts');
  await tap(lastRow(/^Voyager Card/));
  await title('Card settings').waitFor();
  await look('the card');
  await tap(lastRow(/^Take back what you overpaid/));
  await read('SGD 57.60 more on it than you owe');
  await look('empty');

  await tap(lastRow('Reason for refund'));
  await look('reasons');
  await tap(lastRow('I paid twice'));
  await tap(lastRow('Select Your Credit Card'));
  await look('cards');
  await tap(lastRow(/^Platinum Card Card Number Ends with/));
  await lastRow(/^Select Your Credit Card Platinum Card Card Number Ends with/).waitFor();
  await canProceed().toBe(true);
  // Another kind of destination needs an account of its own, so the form is incomplete again until
  // one is chosen.
  await chip('Deposit account');
  await canProceed().toBe(false);
  await tap(lastRow('Select Your deposit account'));
  await look('accounts');
  await tap(lastRow(/^Savings Account/));
  await canProceed().toBe(true);
  await page.setViewportSize({ width: 320, height: 700 });
  await look('filled');

  await press('Proceed');
  await read(/Savings Account/, dialog());
  await look('question');
  // A double click must not pay twice, which the count of one request below proves.
  await button('Confirm').dblclick();
  await title('Your refund is requested').waitFor();
  await look('requested');
  expect(sent(submit)).toBe(1);
  expect(books.balance(card).toFixed()).toBe('0');
  // toFixed without a number of places writes no closing zeros: the SGD 57.60 on the screen is
  // 57.6 here.
  expect(books.balance(savings).minus(before).toFixed()).toBe('57.6');

  await press('Done');
  await title('Card settings').waitFor();
  await read('Voyager Card');
  // isHidden answers at once, so the card's name is read first to be sure that the page has been
  // drawn.
  expect(await lastRow(/^Take back what you overpaid/).isHidden()).toBe(true);
  await press('Back');
  await title('Cards and accounts').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  await takeWay('Refund of a credit balance');
  await title('There is nothing to refund').waitFor();
  await look('nothing');
  await press('Done');

  // Overpays the card anew, directly in the books, so that the refund can be asked for a second
  // time.
  books.post({ from: savings, to: card, amount: 20, description: 'Card payment' });
  await takeWay('Refund of a credit balance');
  await read('SGD 20.00 more on it');
  await tap(lastRow('Select Your Credit Card'));
  await tap(lastRow(/^Platinum Card/));
  await tap(lastRow('Reason for refund'));
  await tap(lastRow('I paid the wrong amount'));
  // Checked before the troubles below, while no complaint is expected yet.
  expect(unexpected()).toEqual([]);
  // He buys something in the meantime.
  books.post({ from: card, to: 'Kopi', amount: 5, description: 'Kopi' });
  // The form still asks for 20.00, but the purchase of 5 has left only 15.00. The request fails,
  // and after closing the message the form shows the new amount.
  await press('Proceed');
  await press('Confirm');
  await press('Close');
  await read('SGD 15.00 more on it');
  // The bank refuses the repetition of what it has booked.
  bank.trouble(submit, 'cut');
  // The refund is booked but its answer is cut off. The customer is told to look at his accounts
  // instead of trying again, and then finds nothing left to refund.
  await press('Proceed');
  await press('Confirm');
  // The message opens over the question, so the last dialog is the one on top.
  await read('Look at your accounts first', dialog().last());
  await tap(dialog().last().getByRole('button').last());
  await title('There is nothing to refund').waitFor();
});
