/*
 * Reads a credit card's statement as a customer would, in a browser page set against a simulated
 * bank. The first journey stays on one statement: it asks for a month that has none, then writes a
 * payment directly into the bank's books and looks for it on the screen. The second takes a
 * customer without a credit card to two screens that need one.
 */
import { expect, it } from 'vitest';
import {
  answer,
  bank,
  heading,
  look,
  openScreen,
  page,
  press,
  read,
  start,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

it('tells what is owed for a month, and how to settle it', async () => {
  await start({ signedOn: true });
  await openScreen('postlogin/dashboard/dashboard_101');
  await title('Statement').waitFor();
  await read('Outstanding balance');
  await look('statement');

  await tapRow(/^Outstanding balance/);
  await read('This is what is left to pay of your statement.');
  await look('explained');
  await answer('Close');

  const month = page.getByLabel('Month', { exact: true });
  // Kept so that a month without a statement can be shown to leave the choice as it was.
  const latest = await month.inputValue();
  await month.fill('2024-02');
  await heading('No statement of that month').waitFor();
  await answer('Close');
  expect(await month.inputValue()).toBe(latest);

  const { books } = bank.customer();
  const [card] = books.accounts('card');
  // Booked in the bank and not through the app, so the 1 000,00 below can only come from data
  // fetched afterwards.
  if (card) books.post({ from: 'Another bank', to: card, amount: '1000', description: 'Card payment' });
  await press('Transactions of this statement');
  await title('Transactions').waitFor();
  await read('These are all transactions.');
  await look('transactions of the statement');
  await press('Back');
  // \D stands for the thousands separator, whichever kind of space the locale writes.
  await read(/^RUB\s1\D000,00$/);
  expect(unexpected(/cards\/statements/)).toEqual([]);
});

it('tells whoever has no credit card that there is nothing to see', async () => {
  await start({ customer: 'demo-accounts', signedOn: true });
  await openScreen('postlogin/transactions');
  await read('You have no credit card.');
  await look('no card');
  await openScreen('epp/eppbooking_150');
  await title('Pay your statement in instalments').waitFor();
  await read('You have no credit card.');
});
