/*
 * Checks how a fund order finds its accounts: which fit the fund, which have to be opened first,
 * and which the order takes once they are listed. A draft has two halves, once and monthly;
 * missingAccounts tells what to open for them, and withNewAccounts fills in what the relationships
 * now list. What was opened is noted on the relationship between the two steps, so that nothing is
 * opened twice.
 */
import { expect, it } from 'vitest';
import {
  holdsFund,
  missingAccounts,
  orderAccountFor,
  Untaken,
  withAccountsFor,
  withNewAccounts,
} from './fund-accounts';
import { emptyHalves, type FundDraft } from './fund-draft';
import type { FundAccount, FundInvestor, FundRelationship } from './fund-records';

// An indicator that is missing on either side rules nothing out. An account for OMNIBUS funds
// takes NON_OMNIBUS ones too, but none that are OFFSHORE.
it.each([
  ['OFFSHORE', 'OFFSHORE', true],
  ['OMNIBUS', 'NON_OMNIBUS', true],
  ['OMNIBUS', 'OFFSHORE', false],
  [undefined, 'OFFSHORE', true],
  ['OMNIBUS', undefined, true],
] as const)('holds in an account for %s funds one that is %s: %s', (held, fundIndicator, expected) => {
  const investor = { accounts: { once: [{ accountIndicator: held }] } } as unknown as FundRelationship;
  expect(holdsFund(investor, { fundIndicator })).toBe(expected);
});

it('orders a fund for the account that is for such funds, whichever comes first', () => {
  const [home, abroad] = [{ accountIndicator: 'OMNIBUS' }, { accountIndicator: 'OFFSHORE' }];
  const investor = { accounts: { once: [home, abroad] } } as unknown as FundRelationship;
  const fund = { fundIndicator: 'OFFSHORE' } as const;
  expect(holdsFund(investor, fund)).toBe(true);
  expect(withAccountsFor(investor, fund).accounts.once).toEqual([abroad]);
  expect(withAccountsFor(investor, {}).accounts.once).toEqual([home, abroad]);
});

const account = { accountId: 'a' } as FundAccount;
const planAccount = { accountId: 'b' } as FundAccount;

// A half needs an account if it has an amount and none yet. A savings plan alone opens both kinds
// where he has no account at all, but just its own where the other half has one.
it.each([
  [{ monthly: { amount: '100' } }, 'MF_AND_RSP'],
  [{ once: { account }, monthly: { amount: '100' } }, 'REGULAR_SAVINGS_PLAN'],
  [{ once: { account, amount: '500' } }, undefined],
  [{ monthly: { account: planAccount, amount: '100' } }, undefined],
  [{ once: { amount: '500' }, monthly: { account: planAccount } }, 'MUTUAL_FUND'],
  // He has one for savings plans, which is locked.
  [{ relationship: { canOrder: { monthly: false } }, once: { amount: '500' } }, 'MUTUAL_FUND'],
])('for an order %j it opens %s', (order, expected) => {
  expect(missingAccounts({ ...emptyHalves, ...order } as unknown as FundDraft)).toBe(expected);
});

const people = {
  relationshipId: 'r',
  canOrder: { once: true, monthly: true },
  accounts: { once: [], monthly: [] },
};
/**
 * Both kinds count as opened though the lists are still empty, so missingAccounts asks for nothing
 * more.
 */
const opened = { ...people, opened: 'MF_AND_RSP' } as unknown as FundInvestor;
const both = {
  relationship: opened,
  once: { amount: '500' },
  monthly: { amount: '100' },
} as unknown as FundDraft;

it('gives each half of an order its own account once both are open', () => {
  const now = { ...people, accounts: { once: [account], monthly: [planAccount] } } as unknown as FundInvestor;
  expect(missingAccounts(both)).toBeUndefined();
  expect(withNewAccounts(both, [now])).toMatchObject({
    relationship: now,
    once: { account },
    monthly: { account: planAccount },
  });
});

it('opens no account a second time that the bank has yet to list', () => {
  const now = { ...people, accounts: { once: [account], monthly: [] } } as unknown as FundInvestor;
  // Both kinds were opened and only the one for single orders is listed: it throws rather than go
  // on with half an order.
  expect(() => withNewAccounts(both, [now])).toThrow(Untaken);
  // Here only MUTUAL_FUND was opened. The listed account is filled in, and the monthly half still
  // needs its own.
  const single = { ...both, relationship: { ...opened, opened: 'MUTUAL_FUND' } } as FundDraft;
  expect(missingAccounts({ ...single, ...withNewAccounts(single, [now]) })).toBe('REGULAR_SAVINGS_PLAN');
});

// The account shown settles which relationship is searched. Where it isn't one for this half,
// another of the same relationship is taken: m1 leads to r1, and m3 to both. Beside m4 there is no
// monthly account, and the other relationships are not tried. With none shown, it is m2, the last
// in the first relationship.
it.each([
  ['once', undefined, 'm2'],
  ['monthly', 'm1', 'r1'],
  ['once', 'm1', 'm1'],
  ['monthly', 'm3', 'both'],
  ['once', 'both', 'both'],
  ['monthly', 'm4', undefined],
] as const)('looks for orders (%s) after account %s in %s', (half, shown, expected) => {
  const accounts = (...ids: readonly string[]) => ids.map((accountId) => ({ accountId }));
  const all = [
    { accounts: { once: accounts('m1', 'm2'), monthly: accounts('r1') } },
    { accounts: { once: accounts('m3', 'both'), monthly: accounts('both') } },
    { accounts: { once: accounts('m4'), monthly: [] } },
  ] as unknown as readonly FundRelationship[];
  expect(orderAccountFor(all, half, shown)?.accountId).toBe(expected);
});
