/** What customers do with the money of an account: into their investments, and out of their credit line. */
import Big from 'big.js';
import { beforeEach, expect, it } from 'vitest';
import {
  bank,
  button,
  choose,
  chooseInLegacyMenu,
  complaints,
  dialog,
  field,
  fill,
  look,
  open,
  openLegacyHome,
  page,
  passStepUp,
  press,
  read,
  start,
  takeWay,
  tap,
  title,
} from '../support/journey';

// The promise is returned, so each test waits until the customer is signed on.
beforeEach(() => start({ signedOn: true }));

/** By the account's name; nothing where there is no such account. */
function balances(...names: readonly string[]): readonly (string | undefined)[] {
  const { books } = bank.customer();
  const accounts = names.map((name) => books.accounts().find((account) => account.name === name));
  // A missing account stays undefined in its place, so the results keep the order of the names.
  return accounts.map((account) => account && books.balance(account).toFixed(2));
}

it('puts money into investments', async () => {
  const moved = () => balances('Everyday Account', 'Investment Account');
  // Only the investment account's balance is kept, as a start for the sum at the end. The default
  // serves the types, since a balance may be undefined.
  const [, invested = '0'] = moved();
  await open();
  await takeWay('Add to investments');
  await choose('From', /Savings/);
  await fill({ Amount: '100' });
  await press('Continue');
  await title('Check and confirm').waitFor();

  // Who comes again begins anew.
  await takeWay('Add to investments');
  // The old review has to be gone first, or the next steps could meet the form that was left.
  await title('Check and confirm').waitFor({ state: 'hidden' });
  await choose('From', /Everyday/);
  // An amount of zero counts as none: the field is empty once it is left.
  await fill({ Amount: '0,00' });
  await field('Amount').blur();
  await look('nothing');
  expect(await field('Amount').inputValue()).toBe('');
  // One cent more than the 84250.75 in the account.
  await fill({ Amount: '84250,76' });
  await press('Continue');
  await read('There is not enough money in this account.');

  await fill({ Amount: '0,50' });
  // He sees what he confirms, also where the bank doesn't repeat it.
  bank.trouble('investmentsSetup', 'bare');
  await press('Continue');
  await title('Check and confirm').waitFor();
  await read(/0,50/);
  await look('review');
  await button('Confirm').dblclick();
  await read('The money is in your investment account.');
  // 84250.75 less 0.50, taken once: a double click that paid twice would leave 84249.75. The 100
  // from the abandoned attempt was never moved. Big adds decimals exactly, where plain numbers may
  // not.
  expect(moved()).toEqual(['84250.25', new Big(invested).plus('0.50').toFixed(2)]);
  expect(complaints).toEqual([]);
});

it('takes money from a new credit line', async () => {
  const moved = () => balances('Savings Account', 'Credit Line');
  // The credit line doesn't exist yet, hence undefined and not zero.
  expect(moved()).toEqual(['312400.00', undefined]);
  await openLegacyHome();
  await chooseInLegacyMenu('Credit line');
  await fill({ Amount: '4999' });
  await field('Amount').blur();
  await read('Please enter at least');
  await fill({ Amount: '60000' });
  await choose('Your account', /Savings/);
  await tap(page.getByRole('combobox', { name: 'Paid back by' }));
  await press('Next month');
  // The first day that can be chosen, whatever today is.
  await tap(dialog().locator('[data-day]:enabled').first());
  await choose('Choose an instalment plan', /Every month/);
  await look('filled in');

  // The instalments were those of another amount.
  await fill({ Amount: '70000' });
  // A new amount drops the plan chosen for 60000, so he can't go on before he picks another.
  expect(await button('Continue').isDisabled()).toBe(true);
  await choose('Choose an instalment plan', /All at once/);
  await press('Continue');
  await title('Check and confirm').waitFor();
  await look('credit line, review');
  await press('Take the money');
  await passStepUp(page.getByText('The money is in your account.'));
  await look('credit line, done');
  // 312400 and 70000 make 382400, and the credit line owes the same 70000.
  expect(moved()).toEqual(['382400.00', '-70000.00']);
  expect(bank.customer().books.scheduled.at(-1)).toMatchObject({ isInstalment: true });
  expect(bank.customer().letters.at(-1)?.code).toBe('CREDIT_LINE_AGREEMENT');
  await press('Done');
  // The dot stands for any character, so the pattern fits whichever sign parts the thousands.
  await read(/382.400,00/);
  expect(complaints).toEqual([]);
});
