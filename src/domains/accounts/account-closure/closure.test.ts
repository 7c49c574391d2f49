/*
 * Checks the rules for closing an account: which reasons and remarks count, how an account is
 * named, when a destination for the balance is complete, and how the bank's offer is read. The
 * rules are called directly with small tables of cases. Only the last test starts the app, with a
 * prepared answer in place of the service.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import {
  AccountClosures,
  areRemarks,
  type Choices,
  getAccountName,
  isDestination,
  isReason,
  type OwnAccount,
  reasonsIn,
} from './closure';

it.each([
  ['Moving abroad (for 2 years), see #4', true],
  ['I don’t “need” it', true],
  ['', false],
  ['Why: fees', false],
  ['Bye!', false],
  ['Gebühren', false],
])('the bank can read the reason "%s": %s', (text, isReadable) => {
  expect(areRemarks(text)).toBe(isReadable);
  expect(isReason({ reason: 'OTHER', remarks: text })).toBe(isReadable);
  // Remarks matter only under OTHER. With another reason, even empty or unreadable ones do not
  // stand in the way.
  expect(isReason({ reason: 'FEES', remarks: text })).toBe(true);
});

// Without keys, a name serves as the key, except that the last entry becomes OTHER. A list with
// keys keeps them, and OTHER may then stand first.
it('lets the customer write under the last reason of a list that has names alone', () => {
  const keysOf = (...list: Parameters<typeof reasonsIn>[0]) => reasonsIn(list).map(({ key }) => key);
  expect(keysOf({ name: 'Fees' }, { name: 'Others' })).toEqual(['Fees', 'OTHER']);
  expect(keysOf({ name: 'Others', key: 'OTHER' }, { name: 'Fees', key: 'FEES' })).toEqual(['OTHER', 'FEES']);
});

it.each([
  ['P1', 'Everyday Account', 'Flexi Account'],
  ['P2', 'Everyday Account', 'Everyday Account'],
  [undefined, '', 'Savings account'],
])('calls an account with the product %s and the name "%s" %s', (productCode, accountName, name) => {
  // The option without a key is there for the third case: a missing product code must not match it
  // and yield 'Nothing'. That account has no name either, so it gets the label for savings.
  const texts = {
    accountNames: { options: [{ name: 'Nothing' }, { key: 'P1', name: 'Flexi Account' }] },
    Lbl_Checking_Account: 'Current account',
    Lbl_Saving_Account: 'Savings account',
  };
  expect(getAccountName({ productCode, accountName, isSavings: true }, texts)).toBe(name);
});

const ownAccount = { accountId: 'a' } as OwnAccount;
const otherBank = { bankCode: 'b', bankName: '' };

// An own account needs no further details. Another bank needs both number and holder, and a number
// of blanks counts as empty.
it.each<[Choices, string, string, boolean]>([
  [{}, '12345678', 'Robin', false],
  [{ destination: ownAccount }, '', '', true],
  [{ destination: otherBank }, '12345678', '', false],
  [{ destination: otherBank }, ' ', 'Robin', false],
  [{ destination: otherBank }, '12345678', 'Robin', true],
])('%j with number "%s" and holder "%s" gets the balance: %s', (choices, accountNumber, holderName, is) => {
  expect(isDestination(choices, { accountNumber, holderName })).toBe(is);
});

it('shows an account as the bank tells it, and calls none missing of which it leaves out the balance', async () => {
  const accountDetails = {
    accountName: 'Flexi Account',
    accountNumber: '4021',
    balInfo: [{ balance: '90.00' }, { balance: '1,100.00' }],
  };
  // The service is given this very object, so changing `accounts` before a call changes the next
  // answer without starting the app again.
  const offer = { accounts: [] as readonly object[] };
  startApp({ services: { 'accountClosure/offer': offer } });
  const offered = (accounts: readonly object[]) => {
    offer.accounts = accounts;
    return firstValueFrom(TestBed.inject(AccountClosures).offer());
  };
  // The second account has no details and is left out, as the expected list has just one entry.
  // The first balance is the available one, the second the total, and '1,100.00' loses its comma.
  expect((await offered([{ accountId: '1', accountDetails }, { accountId: '2' }])).accounts).toMatchObject([
    {
      accountName: 'Flexi Account',
      accountNumber: '••••\u00a04021',
      availableBalance: '90.00',
      totalBalance: '1100.00',
    },
  ]);
  expect((await offered([])).accounts).toEqual([]);
  // An empty list is a valid answer, but a list in which no account has details must fail, or it
  // would look as if the customer had none.
  await expect(offered([{ accountId: '2' }])).rejects.toThrow();
});
