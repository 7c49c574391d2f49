/*
 * Asks other banks for money and lets them take it, then checks both what the customer reads and
 * what the bank has booked. Small helpers bring a journey to the form, fill it in and confirm it
 * with a code, while the tests press Continue themselves. Failures are planted with bank.trouble
 * just before the step that is to meet them, and trying again then succeeds. Consents given in a
 * journey stay in force in it, so the order of its steps matters.
 */
import { expect, it } from 'vitest';
import {
  bank,
  button,
  complaints,
  dialog,
  field,
  fill,
  giveCodeByMessage,
  look,
  open,
  page,
  press,
  read,
  sent,
  start,
  takeWay,
  tap,
  tapRow,
  title,
  unexpected,
} from '../support/journey';

async function enter(way: string): Promise<void> {
  await start({ customer: 'demo' });
  await open();
  await button("Phone's home").waitFor();
  await takeWay(way);
}

/**
 * Leaves the form filled in but not sent, so that the caller can still set the consent switch or
 * plant a refusal before it presses Continue.
 */
async function fillIn(account: string, amount: string): Promise<void> {
  await tapRow('From your account at');
  await tapRow('Tidewater Savings');
  await tapRow('Into');
  await tapRow(account);
  await fill({ Amount: amount });
}

/**
 * The double click stands for an impatient customer. One code has to be enough for it, and the
 * first journey also counts that one request went out.
 */
async function confirm(): Promise<void> {
  await button('Confirm').dblclick();
  await giveCodeByMessage();
}

it('requests money from another bank', async () => {
  await enter('Request money from your other banks');
  await read('Bring your money here');
  await look('introduction');
  bank.trouble('me2me/requestOptions', 'fault');
  await press('Get started');
  await title("You can't request money now").waitFor();
  await look('unavailable');
  await press('Try again');

  await tapRow('From your account at');
  // Misspelt on purpose: the search has to forgive it and still narrow the list to one bank. The
  // count is polled because the list may change a moment after the typing.
  await dialog().getByRole('searchbox').fill('tidexx');
  await expect.poll(() => dialog().locator('[aria-pressed]').count()).toBe(1);
  await look('banks');
  await tapRow('Tidewater Savings');
  await tapRow('Into');
  await tapRow('Savings Account');
  // One hundredth above the maximum of 100 000,00, the smallest amount that must be refused.
  await fill({ Amount: '100000,01' });
  await read('The most that you can request is RUB 100 000,00');
  expect(await button('Continue').isDisabled()).toBe(true);
  // Here the dot separates thousands and the comma decimals, so this has to be booked as 1234.50,
  // which the posting below confirms.
  await fill({ Amount: '1.234,50' });
  await look('request');
  // Enter in the field has to lead on just as Continue does, since the confirmation comes next
  // without another press.
  await field('Amount').press('Enter');
  await confirm();
  await read('Tidewater Savings asks you in its own app');
  await look('sent');
  expect(sent('me2me/request')).toBe(1);
  const { books } = bank.customer();
  // Takes the first posting of the account as the latest one.
  const [posting] = books.postings(books.accounts('savings')[0]!);
  expect([posting?.counterpart, posting?.amount.toFixed(2)]).toEqual(['Tidewater Savings', '1234.50']);
  expect(unexpected(/requestOptions/)).toEqual([]);
});

it('gets money unasked from a bank that has a permanent consent', async () => {
  await enter('All payments');
  await tapRow('Request money from your other banks');
  await press('Get started');
  await fillIn('Platinum Card', '500');
  await tap(page.getByRole('switch', { name: 'Permanent consent' }));
  bank.trouble('me2me/request', 'refusal');
  await press('Continue');
  await confirm();
  await title('No money has been requested').waitFor();
  await look('refused');
  await press('Close');
  // Continue works at once after the refusal, without filling in again, so the form must have kept
  // its account, its amount and the consent.
  await press('Continue');
  await confirm();
  await press('Done');

  await tapRow('Request money from your other banks');
  await fillIn('Platinum Card', '700');
  // The request before this one gave the permanent consent, so the switch must be gone for the
  // same bank. That is also why the money arrives unasked this time.
  await page.getByRole('switch').waitFor({ state: 'hidden' });
  await press('Continue');
  await confirm();
  await read('Tidewater Savings has your permanent consent, and has sent the money.');
  expect(unexpected(/refuse\(\)/)).toEqual([]);
});

it('lets another bank take money, and ends that', async () => {
  await enter('Let other banks take money');
  await read('No other bank may take money');
  await look('no consent');
  await press('Add a bank');
  await title('Add a bank').waitFor();
  await tapRow('Bank');
  await tapRow('Market Street Bank');
  await tapRow('From');
  await tapRow('Everyday Account');
  await look('new consent');
  await press('Continue');
  await press('Confirm');
  await giveCodeByMessage();
  await read('Market Street Bank has your consent.');
  await look('consents');

  await tapRow('Market Street Bank');
  await look('end');
  // The browser asks for it twice by itself, and the second time there is nothing left to end.
  bank.trouble('me2me/endConsent', 'cut');
  await press('End consent');
  await read("We don't know whether this went through");
  await press('OK');
  // The customer was told that the outcome is unknown, but the consent has ended, and the list has
  // to show how things stand at the bank.
  await read('No other bank may take money');
  expect(unexpected(/doubt\(\)/)).toEqual([]);
});

it('offers no request and no consent to whoever has no account in use', async () => {
  await start({ customer: 'demo-new' });
  // The link to a request passes the introduction before it says no, while the link to a consent
  // says so straight away.
  await open('?link=LUMORA_ME2ME_REQUEST');
  await press('Get started');
  await title("You can't request money yet").waitFor();
  await open('?link=LUMORA_ME2ME_CONSENT');
  await title("You can't give a consent yet").waitFor();
  expect(complaints).toEqual([]);
});
