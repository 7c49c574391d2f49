/** All cards and accounts in one place, and a debit card that draws on another account. */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  giveCodeByMessage,
  heading,
  look,
  open,
  page,
  press,
  read,
  requests,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const row = (name: string | RegExp) => page.getByRole('button', { name }).first();
const confirmation = 'account_linkage/ktro_crdLink_confirmation';
const unexpected = () => complaints.filter((line) => !line.includes('REFUSED'));

it('links a debit card to another account, from the list of all cards', async () => {
  await start({ customer: 'demo-services' });
  const { books } = bank.customer('demo-services');
  const [card] = books.debitCards;
  await open();
  await takeWay('Cards and accounts');
  await title('Cards and accounts').waitFor();
  await read('Kim Harper');
  await look('cards and accounts');
  await page.setViewportSize({ width: 320, height: 844 });
  await look('cards and accounts on a small phone');

  await tap(row(/Kim Harper/));
  await read('Only the person who has this card');
  await look('a card of somebody else');
  await press('Done');

  await tap(row(/^Debit Card/));
  await read(/Everyday Account/);
  await look('a debit card');
  await tap(row('Link to another account'));
  await read('Which account should your');
  expect(await button('Update').isDisabled()).toBe(true);
  await tap(row(/Savings/));
  await look('accounts to choose from');

  await press('Update');
  await heading('Enter your one-time code').waitFor();
  await page.keyboard.press('Escape');
  bank.trouble(confirmation, 'refusal');
  await press('Update');
  await giveCodeByMessage();
  await title('Unable to switch account').waitFor();
  await look('refused');
  await tap(dialog().getByRole('button', { name: 'Close' }));
  expect(card?.account.name).toBe('Everyday Account');

  await button('Update').dblclick();
  await giveCodeByMessage();
  await title('Your card is linked').waitFor();
  await look('linked');
  expect(requests.filter((path) => path.includes(confirmation))).toHaveLength(2);
  expect(card?.account.name).toMatch(/Savings/);
  await press('Done');
  await title('Manage debit card').waitFor();
  await read(/Savings/);
  await look('the card afterwards');
  expect(unexpected()).toEqual([]);
});
