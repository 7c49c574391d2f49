/** The bank confirms in letters how things stand with a customer's cards. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  dialog,
  fill,
  giveCodeByMessage,
  heading,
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

const verified = () => page.getByRole('checkbox');

it('writes letters about cards to whoever the customer names', async () => {
  await start({ market: 'SG', customer: 'demo' });
  // `letters` is read again at the end, to see what the bank has issued in the meantime.
  const { books, letters } = bank.customer();
  const card = books.accounts('card')[0]!;
  await open();
  await takeWay('Profile and settings');
  await tap(lastRow('Profile and accounts'));
  await tap(lastRow('Letters from the bank'));
  await tap(lastRow(/^Card clearance letter/));
  await title('Which card is it about?').waitFor();
  expect(await button('Proceed').isDisabled()).toBe(true);
  // The first tap chooses the card, the second takes the choice back and disables the button
  // again, the third chooses it for good. The name goes into the pattern as it is, so it must hold
  // no characters special to one.
  await tap(lastRow(new RegExp(`^${card.name}`)));
  await look('cards');
  await tap(lastRow(new RegExp(`^${card.name}`)));
  await expect.poll(() => button('Proceed').isDisabled()).toBe(true);
  await tap(lastRow(new RegExp(`^${card.name}`)));

  await press('Proceed');
  await heading('Enter your one-time code').waitFor();
  // Giving up at the code must leave the choice of card as it was, for the next press goes
  // straight on.
  await page.keyboard.press('Escape');
  await press('Proceed');
  await giveCodeByMessage();
  await read(/There is still something to pay/);
  await look('not cleared yet');
  await press('Done');

  // Pays exactly what is owed: with a balance of -500, 500 is posted to the card and the balance
  // becomes 0. Only then does the same request get past the notice above.
  books.post({ from: 'Quenlo', to: card, amount: books.balance(card).neg(), description: 'Payment' });
  await press('Proceed');
  await giveCodeByMessage();
  await title('Verify the details').waitFor();
  await look('details');
  await verified().check();
  // A single space counts as no name, and keeps the button disabled although the box is ticked.
  await fill({ 'Addressed to': ' ' });
  await read('Please write to whom, in up to 60 characters.');
  expect(await button('Proceed').isDisabled()).toBe(true);
  await fill({ 'Addressed to': 'Harbour Homes (letting agents)' });
  await page.setViewportSize({ width: 320, height: 700 });
  await look('filled');

  // The refusal costs one request and the double click one more, which makes the two counted
  // below. Neither retry asks for a new code, and only one letter may exist in the end.
  bank.trouble('letters/issue', 'refusal');
  await press('Proceed');
  await title('Something went wrong').waitFor();
  await look('refused');
  await press('Done');
  await button('Proceed').dblclick();
  await title('Your letter is ready').waitFor();
  await look('letter');
  expect(sent('letters/issue')).toBe(2);
  expect(letters.map(({ code, to }) => [code, to])).toEqual([
    ['CardClearance', 'Harbour Homes (letting agents)'],
  ]);
  await tap(dialog().last().getByRole('button').last());
  await look('issued');
  await press('Done');
  await title('Profile and accounts').waitFor();
  expect(unexpected()).toEqual([]);
});
