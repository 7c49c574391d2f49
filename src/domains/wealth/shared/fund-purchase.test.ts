/*
 * Pins down the rules of a fund's purchase with small cases, many of them right at a limit.
 * Drafts, terms and investors hold little more than the fields that a rule reads and are cast to
 * their types, so a rule that starts to read another field finds it undefined here. The shared
 * `fund` and `offer` each serve more than one test, and a changed number there shifts the results
 * of them all.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { FundDraft, Payer } from './fund-draft';
import {
  amountError,
  canGoOn,
  isOffered,
  lastPaymentOf,
  missingForOffer,
  soldMethods,
  offerFor,
  payerFor,
  payerOf,
  withFirstDay,
} from './fund-purchase';
import type { FundInvestor, FundOffer, FundTerms, SettlementAccount } from './fund-records';

const decimal = (text: string) => text as Decimal;

// An amount of 0 counts as not entered and so gives no error. The limits themselves are allowed:
// 500 isn't less than 500.
it.each([
  ['0', undefined],
  ['499.99', 'tooLittle'],
  ['500', undefined],
  ['10000.01', 'tooMuch'],
])('of %s it thinks %s', (amount, expected) => {
  expect(amountError(fund, 'once', decimal(amount))).toBe(expected);
});

/**
 * Stands below a test that uses it, which works because the callbacks run only after the module
 * has been evaluated.
 */
const fund = {
  minimumSubscriptionAmount: '500',
  maximumSubscriptionAmount: '10000',
  regularSavingsPlanAmount: '100',
} as FundTerms;

// A savings plan alone stops at `needsBoth` unless the rules support it. In the last case 500 at
// once is fine, but 99 a month is below 100, and one bad half stops the order.
it.each([
  [{}, {}, false],
  [{ once: '500' }, {}, true],
  [{ monthly: '100' }, {}, false],
  [{ monthly: '100' }, { individualRspTxnSupported: true }, true],
  [{ once: '500', monthly: '99' }, {}, false],
])(
  'lets an order with %j go on under %j: %s',
  (amounts: { once?: string; monthly?: string }, rules, expected) => {
    const { once, monthly } = amounts;
    const order = { fund, once: { amount: once }, monthly: { amount: monthly } };
    expect(canGoOn(order as unknown as FundDraft, rules)).toBe(expected);
  },
);

// Any account in the fund's currency wins, even an empty one: USD 0 goes before EUR 5000. Without
// one, the empty JPY account is dropped and EUR is left.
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
  const idFor = (amount: string, payer?: Payer, payers = accounts) =>
    payerFor({ payers, payer, amount: decimal(amount) }, dollarFund)?.accountId;
  const proposed = payerFor({ payers: accounts, amount: decimal('50') }, dollarFund);
  expect(proposed?.accountId).toBe('100');
  // The proposal is marked as proposed, so it gives way and 500 leads to the account with 5000.
  // `accounts[0]` has no such mark and counts as the customer's choice, which stays although it
  // holds only 100.
  expect(idFor('500', proposed)).toBe('5000');
  expect(idFor('500', accounts[0])).toBe('100');
  // Others have another.
  expect(idFor('500', accounts[0], accounts.slice(1))).toBe('5000');
});

const offer = { minAmount: '10000', maxAmount: '50000' } as FundOffer;

it('offers a lower fee within its range, and says so to who has come near it', () => {
  const amounts = ['7000', '8500', '10000', '50000', '50000.01'].map(decimal);
  expect(amounts.map((amount) => isOffered(offer, amount))).toEqual([false, false, true, true, false]);
  // 7000 is 70 percent of 10000, below the 80 that count as near. 8500 is 85 percent, and 1500
  // short. From 10000 on nothing is missing, also beyond the range.
  expect(amounts.map((amount) => missingForOffer(offer, amount, 80)?.toFixed())).toEqual([
    undefined,
    '1500',
    undefined,
    undefined,
    undefined,
  ]);
  // No comparison with NaN is true, so 600 isn't taken as far off, and 10000 less 600 is missing.
  expect(missingForOffer(offer, decimal('600'), NaN)?.toFixed()).toBe('9400');
  // With a least amount of 0 nothing is missing, and the function returns before it would divide
  // by that 0.
  expect(missingForOffer({ ...offer, minAmount: decimal('0') }, decimal('600'), 80)).toBeUndefined();
});

// A method drops out if any of its halves can't be ordered, so the last case loses both along with
// once.
it.each([
  [{}, true, ['once']],
  [{ isRspAcctSupported: true }, true, ['once', 'both']],
  [{ isRspAcctSupported: true, individualRspTxnSupported: true }, true, ['once', 'monthly', 'both']],
  [{ isRspAcctSupported: true, individualRspTxnSupported: true }, false, ['once']],
  [{ isRspAcctSupported: true, individualRspTxnSupported: true }, true, ['monthly'], false],
])(
  'with the rules %j and an account for savings plans (%s), offers %j',
  (rules, monthly, methods, once = true) => {
    expect(soldMethods(rules, { canOrder: { once, monthly } } as FundInvestor)).toEqual(methods);
  },
);

// The offer's 0.75 has to be below the fund's own fee: 1.5 lets it through, 0 doesn't, and an
// unknown fee doesn't stand in its way. An offer for only one half is refused to the other
// whatever the fee.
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
  // The last day has to come strictly after the first, so the same day is given up too.
  expect(withFirstDay(order, '2027-05-01').monthlyEndDate).toBeUndefined();
  expect(withFirstDay(order, '2027-04-30')).toEqual({ ...order, monthlyStartDate: '2027-04-30' });
});

// Payments fall on 15 February, March and April. An end on 10 April comes before the third, so
// March is last; an end on a payment day still includes it.
it.each([
  ['2027-04-10', '2027-03-15'],
  ['2027-04-15', '2027-04-15'],
  ['2027-02-20', '2027-02-15'],
])('lets a savings plan that ends on %s buy last on %s', (monthlyEndDate, expected) => {
  expect(lastPaymentOf({ monthlyStartDate: '2027-02-15', monthlyEndDate })).toBe(expected);
});
