/** The shapes of pages, on the three whole features among the trial pages. */
import { expect, it } from 'vitest';
import { Refusal } from '#stand-ins/bank/refusal';
import {
  bank,
  button,
  complaints,
  dialog,
  fill,
  giveCodeByMessage,
  homeSheet,
  look,
  open,
  page,
  press,
  pressPhoneBack,
  read,
  requests,
  start,
  tap,
  title,
  type,
} from '../support/journey';

const choose = (row: string) => tap(page.getByRole('button', { name: row }).last());
const sent = (service: string) => requests.filter((path) => path.endsWith(service)).length;

it('locks money: a menu, questions, a form, a question, a refusal and a result', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=TRIAL_MONEYLOCK');
  await read('Keep your savings out of reach');
  await look('introduction');
  await choose('Common questions');
  await choose('How do I unlock my money?');
  await read('in person');
  await look('questions');
  await press('Back');
  await press('Get started');
  await read('SGD 31,240.00');
  await look('accounts');
  await choose('Savings Account');

  await type({ Amount: '40000' });
  await page.getByRole('alert').getByText('You can lock up to SGD 31,240.00').waitFor();
  expect(await button('Continue').isDisabled()).toBe(true);
  await look('too much');
  await fill({ Amount: '1,250.5' });
  await press('Continue');
  await read('SGD 1,250.50', dialog());
  await look('question');

  bank.trouble('trialMoneyLock/hold', new Refusal('INSUFFICIENT_FUNDS', ''));
  await press('Confirm');
  await read('There is less in this account now.');
  await look('refused');
  await press('Close');
  await press('Continue');
  await button('Confirm').dblclick();
  await read('Locked in all');
  await look('result');
  expect(sent('trialMoneyLock/hold')).toBe(2);

  await pressPhoneBack();
  await homeSheet().waitFor();
  expect(complaints.filter((line) => !line.includes('INSUFFICIENT_FUNDS'))).toEqual([]);
});

it('refunds a credit balance: choices, chips, and pickers that search', async () => {
  await start({ market: 'SG', customer: 'demo' });
  const { books } = bank.customer();
  const card = books.accounts('card')[1]!;
  books.post({
    from: 'Juniper Coffee',
    to: card,
    amount: books.balance(card).neg().plus(80),
    description: '',
  });
  await open('?link=TRIAL_CASHREFUND');
  await read('You have paid SGD 80.00 more');
  await look('empty');
  await choose('Reason for refund');
  await read('I paid twice');
  await look('reasons');
  await choose('I paid twice');
  await choose('Select Your Credit Card');
  await choose('Platinum Card Card Number Ends with 0 0 9 3');
  await expect.poll(() => button('Proceed').isEnabled()).toBe(true);

  await tap(page.getByText('Deposit account', { exact: true }));
  await expect.poll(() => button('Proceed').isEnabled()).toBe(false);
  await choose('Select Your deposit account');
  await dialog().getByRole('searchbox').fill('loan');
  await read('No account of yours can take the refund.');
  await look('no result');
  await dialog().getByRole('searchbox').fill('7718 SAV');
  await expect.poll(() => dialog().locator('[aria-pressed]').count()).toBe(1);
  await look('found');
  await choose('Savings Account');
  await dialog().waitFor({ state: 'hidden' });
  await look('filled');
  await press('Proceed');
  await press('Confirm');
  await read('Reference');
  await look('receipt');
  expect(books.balance(card).toFixed()).toBe('0');
  expect(books.postings(books.accounts('savings')[0]!)[0]?.amount.toFixed()).toBe('80');

  await page.reload();
  await title('There is nothing to refund').waitFor();
  await look('nothing');
  expect(complaints).toEqual([]);
});

it('changes a transfer limit behind a step-up, and shows the new one', async () => {
  await start({ market: 'SG', customer: 'demo' });
  await open('?link=LUMORA_LIMITMANAGE');
  await read('Payees abroad');
  await look('limits');
  await choose('Other local banks');
  await fill({ 'New daily limit': '4000' });
  await read("This can't be less than your FAST limit.");
  await fill({ 'New daily limit': '75000' });
  await look('edit');
  await press('Save');
  await press('Yes, confirm');
  await giveCodeByMessage();
  await read('Other local banks: up to SGD 75,000 a day.');
  await look('changed');
  await press('Done');
  await title('Manage transfer limits').waitFor();
  await read('SGD 75,000');
  await press('Back');
  await homeSheet().waitFor();
  expect(complaints).toEqual([]);
});
