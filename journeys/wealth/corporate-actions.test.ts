/** Customers tell the companies whose shares they hold what they want, and change their minds. */
import { afterEach, expect, it } from 'vitest';
import {
  bank,
  button,
  choose,
  complaints,
  field,
  fill,
  look,
  open,
  page,
  press,
  read,
  row,
  start,
  takeWay,
  tap,
} from '../support/journey';

afterEach(() => expect(complaints).toEqual([]));

const howMany = 'How many';

it('keeps a reply, and another in its place', async () => {
  await start({ signedOn: true });
  await open();
  await takeWay('Corporate actions');
  await read(/Nothing is asked of you on Hong Kong/);
  await choose('Market', 'United States');
  await tap(row(/Northwind Energy.*New shares/));
  await page.getByLabel('Take new shares').check();
  for (const [entry, problem] of [
    ['11', 'It can be no more than 10.'],
    ['1,5', 'Please enter a whole number.'],
  ] as const) {
    await fill({ [howMany]: entry });
    await field(howMany).blur();
    await read(problem);
    expect(await button('Send your reply').isEnabled()).toBe(false);
  }
  await fill({ [howMany]: '10' });
  await look('a reply to a company');
  await press('Send your reply');
  await read(/We have your reply/);
  await look('what companies ask');
  await tap(row(/You have replied.*New shares/));
  await look('a reply that was given');
  await press('Change your reply');
  await page.getByLabel('Sell the right').check();
  await choose('Paid in', 'USD');
  expect(await button('Send your reply').isEnabled()).toBe(false);
  await fill({ [howMany]: '4' });
  await press('Send your reply');
  await tap(row(/Northwind Energy.*Dividend/));
  await page.getByLabel('Money').check();
  await choose('Paid in', 'HKD');
  bank.trouble('ebrkCorporateActions', 'lost');
  await press('Send your reply');
  await read(/whether your reply has arrived/);
  await press('Ok');
  complaints.length = 0;
  await tap(row(/You have replied.*Dividend/));
  await read('HKD');
});
