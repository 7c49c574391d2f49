/** Customers find all ways to pay, and move money between their accounts and to others. */
import { expect, it } from 'vitest';
import {
  complaints,
  homeSheet,
  look,
  open,
  page,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

const choose = (row: string) => tap(page.getByRole('button', { name: new RegExp(row) }).last());

it('leads to all ways to pay that the market has, and to what the bank has to say', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open();
  await takeWay('All payments');
  await read('Pay a loan');
  await look('landing');
  await choose('We never ask you');
  await read(/hang up/);
  await look('notice');
  await press('Back');
  await choose('^PayNow');
  await title('PayNow').waitFor();
  await press('Back');
  await title('Payments').waitFor();
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});
