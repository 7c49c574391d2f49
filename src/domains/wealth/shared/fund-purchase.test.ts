import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type {
  FundAccount,
  FundInvestor,
  FundOffer,
  FundRelationship,
  FundTerms,
  ReviewedPurchase,
  SettlementAccount,
} from './fund-records';
import {
  amountError,
  canGoOn,
  costWithFees,
  feeOf,
  holdsFund,
  isEmailAddress,
  isOffered,
  lastPaymentOf,
  missingAccounts,
  missingForOffer,
  modesFor,
  offerFor,
  orderAccountFor,
  payerAmong,
  payerOf,
  Untaken,
  withAccountsFor,
  withFirstDay,
  withNewAccounts,
  type FundDraft,
} from './fund-purchase';

const decimal = (text: string) => text as Decimal;

it.each([
  ['0', undefined],
  ['499.99', 'tooLittle'],
  ['500', undefined],
  ['10000.01', 'tooMuch'],
])('of %s it thinks %s', (amount, expected) => {
  expect(amountError(decimal(amount), decimal('500'), decimal('10000'))).toBe(expected);
});

const fund = {
  minimumSubscriptionAmount: '500',
  maximumSubscriptionAmount: '10000',
  regularSavingsPlanAmount: '100',
} as FundTerms;

it.each([
  [{}, {}, false],
  [{ transactionAmount: '500' }, {}, true],
  [{ regularSavingsPlanAmount: '100' }, {}, false],
  [{ regularSavingsPlanAmount: '100' }, { individualRspTxnSupported: true }, true],
  [{ transactionAmount: '500', regularSavingsPlanAmount: '99' }, {}, false],
])('lets an order with %j go on under %j: %s', (amounts, rules, expected) => {
  expect(canGoOn({ fund, ...amounts } as FundDraft, rules)).toBe(expected);
});

it.each([
  ['OFFSHORE', 'OFFSHORE', true],
  ['OMNIBUS', 'NON_OMNIBUS', true],
  ['OMNIBUS', 'OFFSHORE', false],
  [undefined, 'OFFSHORE', true],
  ['OMNIBUS', undefined, true],
] as const)('holds in an account for %s funds one that is %s: %s', (held, fundIndicator, expected) => {
  const investor = { mfAccount: [{ accountIndicator: held }] } as unknown as FundRelationship;
  expect(holdsFund(investor, { fundIndicator }, { isFundIndicatorSupported: true })).toBe(expected);
});

it('orders a fund for the account that is for such funds, whichever comes first', () => {
  const [home, abroad] = [{ accountIndicator: 'OMNIBUS' }, { accountIndicator: 'OFFSHORE' }];
  const investor = { mfAccount: [home, abroad] } as unknown as FundRelationship;
  const fund = { fundIndicator: 'OFFSHORE' } as const;
  expect(holdsFund(investor, fund, { isFundIndicatorSupported: true })).toBe(true);
  expect(withAccountsFor(investor, fund).mfAccount).toEqual([abroad]);
  expect(withAccountsFor(investor, {}).mfAccount).toEqual([home, abroad]);
});

const account = { accountId: 'a' } as FundAccount;
const planAccount = { accountId: 'b' } as FundAccount;

it.each([
  [{ regularSavingsPlanAmount: '100' }, 'MF_AND_RSP'],
  [{ account, regularSavingsPlanAmount: '100' }, 'REGULAR_SAVINGS_PLAN'],
  [{ account, transactionAmount: '500' }, undefined],
  [{ planAccount, regularSavingsPlanAmount: '100' }, undefined],
  [{ planAccount, transactionAmount: '500' }, 'MUTUAL_FUND'],
  // He has one for savings plans, which is locked.
  [{ relationship: { canOrder: true, canSave: false }, transactionAmount: '500' }, 'MUTUAL_FUND'],
])('for an order %j it opens %s', (order, expected) => {
  expect(missingAccounts(order as FundDraft)).toBe(expected);
});

it.each([
  ['enough in its currency', { EUR: '5000', USD: '102' }, 'USD'],
  ['too little in its currency', { EUR: '5000', USD: '0' }, 'USD'],
  ['another currency, where it has no other', { JPY: '0', EUR: '5000' }, 'EUR'],
])('pays for a fund from the account with %s', (_, balances, expected) => {
  const accounts = Object.entries(balances).map(([currencyCode, availableBalance]) => ({
    currencyCode,
    availableBalance,
  }));
  const dollarFund = { fundCurrencyCode: 'USD', fees: { once: '2' } } as FundTerms;
  const payer = payerOf(accounts as SettlementAccount[], dollarFund, decimal('100'));
  expect(payer?.currencyCode).toBe(expected);
});

it('proposes another account once the amount is more than one has, and keeps the one that he has chosen', () => {
  const accounts = ['100', '5000'].map((availableBalance) => ({
    accountId: availableBalance,
    currencyCode: 'USD',
    availableBalance,
  })) as SettlementAccount[];
  const dollarFund = { fundCurrencyCode: 'USD', fees: {} } as FundTerms;
  const proposed = payerAmong(accounts, dollarFund, decimal('50'));
  expect(proposed?.accountId).toBe('100');
  expect(payerAmong(accounts, dollarFund, decimal('500'), proposed)?.accountId).toBe('5000');
  expect(payerAmong(accounts, dollarFund, decimal('500'), accounts[0])?.accountId).toBe('100');
});

const offer = { minAmount: '10000', maxAmount: '50000' } as FundOffer;

it('offers a lower fee within its range, and says so to who has come near it', () => {
  const amounts = ['7000', '8500', '10000', '50000', '50000.01'].map(decimal);
  expect(amounts.map((amount) => isOffered(offer, amount))).toEqual([false, false, true, true, false]);
  expect(amounts.map((amount) => missingForOffer(offer, amount, 80)?.toFixed())).toEqual([
    undefined,
    '1500',
    undefined,
    undefined,
    undefined,
  ]);
  expect(missingForOffer(offer, decimal('600'), NaN)?.toFixed()).toBe('9400');
  expect(missingForOffer({ ...offer, minAmount: decimal('0') }, decimal('600'), 80)).toBeUndefined();
});

it.each([
  [{}, true, ['one-time']],
  [{ isRspAcctSupported: true }, true, ['one-time', 'one-time-monthly']],
  [
    { isRspAcctSupported: true, individualRspTxnSupported: true },
    true,
    ['one-time', 'monthly', 'one-time-monthly'],
  ],
  [{ isRspAcctSupported: true, individualRspTxnSupported: true }, false, ['one-time']],
  [{ isRspAcctSupported: true, individualRspTxnSupported: true }, true, ['monthly'], false],
])(
  'with the rules %j and an account for savings plans (%s), offers %j',
  (rules, canSave, modes, canOrder = true) => {
    expect(modesFor(rules, { canSave, canOrder } as FundInvestor)).toEqual(modes);
  },
);

it.each([
  ['at once', { once: '1.5' }, 'once', {}, true],
  ['at once, of a fund without a fee', { once: '0' }, 'once', {}, false],
  ['at once, of a fund whose fee nobody knows', {}, 'once', {}, true],
  ['every month', { monthly: '1.5' }, 'monthly', { numberOfInstallments: 12 }, true],
  [
    'at once, under an offer for savings plans',
    { once: '1.5' },
    'once',
    { only: 'monthly', numberOfInstallments: 12 },
    false,
  ],
  ['every month, for as long as it lasts', { monthly: '1.5' }, 'monthly', {}, true],
  ['every month, under an offer for one order', { monthly: '1.5' }, 'monthly', { only: 'once' }, false],
] as const)('offers a lower fee for what is bought %s', (_, fees, half, more, expected) => {
  const terms = { fees, offer: { ...offer, feePercentage: '0.75', ...more } } as FundTerms;
  expect(offerFor(terms, half) !== undefined).toBe(expected);
});

it('gives up the last day of a savings plan that would not come after the first', () => {
  const order = { monthlyEndDate: '2027-05-01' };
  expect(withFirstDay(order, '2027-05-01').monthlyEndDate).toBeUndefined();
  expect(withFirstDay(order, '2027-04-30')).toEqual({ ...order, monthlyStartDate: '2027-04-30' });
});

it.each([
  ['2027-04-10', '2027-03-15'],
  ['2027-04-15', '2027-04-15'],
  ['2027-02-20', '2027-02-15'],
])('lets a savings plan that ends on %s buy last on %s', (monthlyEndDate, expected) => {
  expect(lastPaymentOf({ monthlyStartDate: '2027-02-15', monthlyEndDate })).toBe(expected);
});

it.each([
  ['d***@example.com', true],
  ['"a b"@example.com', true],
  ['me@[10.0.0.1]', true],
  ['me@example.c', false],
  ['me@example', false],
  ['me you@example.com', false],
])('takes %s for an address: %s', (text, expected) => {
  expect(isEmailAddress(text)).toBe(expected);
});

const people = { relationshipId: 'r', canOrder: true, canSave: true, mfAccount: [], rspAccount: [] };
const opened = { ...people, opened: 'MF_AND_RSP' } as unknown as FundInvestor;
const both = { relationship: opened, transactionAmount: '500', regularSavingsPlanAmount: '100' } as FundDraft;

it('gives each half of an order its own account once both are open', () => {
  const now = { ...people, mfAccount: [account], rspAccount: [planAccount] } as unknown as FundInvestor;
  expect(missingAccounts(both)).toBeUndefined();
  expect(withNewAccounts(both, [now])).toEqual({ relationship: now, account, planAccount });
});

it('opens no account a second time that the bank has yet to list', () => {
  const now = { ...people, mfAccount: [account] } as unknown as FundInvestor;
  expect(() => withNewAccounts(both, [now])).toThrow(Untaken);
  const single = { ...both, relationship: { ...opened, opened: 'MUTUAL_FUND' } } as FundDraft;
  expect(missingAccounts({ ...single, ...withNewAccounts(single, [now]) })).toBe('REGULAR_SAVINGS_PLAN');
});

it.each([
  ['once', undefined, 'm2'],
  ['monthly', 'm1', 'r1'],
  ['once', 'm1', 'm1'],
  ['monthly', 'm3', 'both'],
  ['once', 'both', 'both'],
] as const)('looks for orders (%s) after account %s in %s', (half, shown, expected) => {
  const accounts = (...ids: readonly string[]) => ids.map((accountId) => ({ accountId }));
  const all = [
    { mfAccount: accounts('m1', 'm2'), rspAccount: accounts('r1') },
    { mfAccount: accounts('m3', 'both'), rspAccount: accounts('both') },
  ] as unknown as readonly FundRelationship[];
  expect(orderAccountFor(all, half, shown)?.accountId).toBe(expected);
});

it('adds up the discounts of several commissions', () => {
  const once = [
    { kind: 'commission', feeAmount: '10', discountedFeeAmount: '8' },
    { kind: 'commission', feeAmount: '5', discountedFeeAmount: '4' },
  ];
  const reviewed = { fees: { once, monthly: [] } } as unknown as ReviewedPurchase;
  expect(feeOf(reviewed, 'once')).toMatchObject({ feeAmount: '15', discountedFeeAmount: '12' });
});

it('says what a half takes with its fees, and nothing of fees that the bank does not name', () => {
  const once = [
    { kind: 'commission', feeAmount: '10', discountedFeeAmount: '8' },
    { kind: 'tax', feeAmount: '1.5' },
  ];
  const monthly = [{ kind: 'commission', feeAmount: '2' }];
  const costOfHalf = (half: 'once' | 'monthly', fees: object) =>
    costWithFees({ fees } as unknown as ReviewedPurchase, half, '1000' as Decimal);
  expect(costOfHalf('once', { once, monthly })).toEqual({ amount: '1009.5', fullAmount: '1011.5' });
  expect(costOfHalf('monthly', { once, monthly })).toEqual({ amount: '1002' });
  expect(costOfHalf('monthly', { once, monthly: [] })).toBeUndefined();
});
