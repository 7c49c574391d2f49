/*
 * Checks three decisions about health cover: when a customer gets to choose how to pay, which
 * plans are offered, and which cards and accounts can pay. The tests hand small literal replies to
 * plain functions, so nothing is injected and they share no state.
 */
import { expect, it } from 'vitest';
import type { UnreadAmount } from '#base/money';
import { categories } from '#core/stores/customer-profile';
import { payersToChoose, plansIn } from './health-covers';
import { type Payer, payersIn } from './policy';

/**
 * Only the lengths of the lists count in `payersToChoose`, so empty objects will do.
 */
const some = (count: number) => Array.from({ length: count }, () => ({}) as Payer);

// Both kinds are added up first: 1 and 0 make 1, no choice. 3 and 0 make 3, so there is one, but
// among cards alone.
it.each([
  [0, 0, false, false],
  [1, 0, false, false],
  [0, 1, false, false],
  [1, 1, true, true],
  [3, 0, true, false],
  [0, 2, false, true],
])(
  '%i cards and %i accounts leave a choice where there are several',
  (cards, accounts, byCard, fromAccount) => {
    const choice = payersToChoose({ cards: some(cards), bankAccounts: some(accounts) });
    expect(choice).toEqual({ byCard, fromAccount });
  },
);

it('offers a plan without a code, but no two of which the bank could not tell which one he wants', () => {
  // The unmarked plan drops out before codes are compared, so it doesn't use up the one place for
  // a plan without a code. 'First' takes that place, and the next one without a code goes.
  const planDetails = [
    { preferedPlanFlag: false },
    { preferedPlanFlag: true, benefits: 'First' },
    { preferedPlanFlag: true },
    { preferedPlanFlag: true, planCode: 'B' },
  ];
  expect(plansIn({ planDetails })).toMatchObject([
    { planCode: undefined, benefits: 'First' },
    { planCode: 'B' },
  ]);
  // A code alone is not enough: without the flag a plan counts as not marked.
  expect(plansIn({ planDetails: [{ planCode: 'A' }] })).toEqual([]);
});

it('lets only cards and accounts in use pay, where the bank names none', () => {
  const card = { productType: 'CREDIT_CARD', currency: 'SGD' };
  const account = { productType: 'SAVINGS', currency: 'SGD' };
  const profile = {
    accountClusters: [
      {
        catagoryCode: categories.cards,
        objAccountInfoTab: [
          { ...card, cloakedAccountNo: 'card', productAccountStatusCode: 'ACT' },
          { ...card, cloakedAccountNo: 'new', productAccountStatusCode: 'NOC' },
          { ...card, cloakedAccountNo: 'asleep', productAccountStatusCode: 'DORM' },
          { ...card, cloakedAccountNo: 'lost', blockAccountStatus: 'LSR' },
        ],
      },
      {
        catagoryCode: categories.deposits,
        objAccountInfoTab: [
          { ...account, cloakedAccountNo: 'account' },
          { ...account, cloakedAccountNo: 'dollars', currency: 'USD' },
          { ...account, cloakedAccountNo: 'blocked', isInlineMessageDisplay: 'Y' },
          { ...account, cloakedAccountNo: 'asleep', productAccountStatusCode: 'DORMANT' },
        ],
      },
    ],
  };
  // An empty reply names neither list, so both come from the profile, filtered by currency and
  // state.
  const { cards, bankAccounts } = payersIn({}, profile, 'SGD');
  expect([...cards, ...bankAccounts].map(({ accountId }) => accountId)).toEqual(['card', 'account']);
  // Once the bank names an account, those filters no longer apply: the dollar account can pay
  // although 'SGD' is asked for, and it keeps its own currency.
  const named = payersIn(
    { bankAccounts: [{ accountId: 'dollars', availableAmount: '500' as unknown as UnreadAmount }] },
    profile,
    'SGD',
  );
  expect(named.bankAccounts).toMatchObject([{ availableAmount: '500', currency: 'USD' }]);
});
