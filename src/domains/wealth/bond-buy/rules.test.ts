/*
 * Pins down the rules an order follows, called directly with small records and no screen: which
 * warnings it raises, which refusals can be passed, whether it is dealt with later, how accounts
 * are sorted, and how the largest settlement and the yearly coupon are reckoned.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { BondRecord, ReviewedBondOrder } from '../shared/bond-records';
import { couponFor, mostSettled, preferring } from './settlement';
import { isAfterHours, type OrderWarning, warningBehind, warningsFor } from './warnings';

const place = (result: string) => ({ category: '3', result }) as ReviewedBondOrder['concentration'][number];
/**
 * Raises no warning. Rows are spread over it, so they name just what differs.
 */
const plain = { concentration: [], warnings: [], vcStatus: 'N' } as const;

// The order of the result is fixed by the rules, not by the bank's list: 1182 stands before 1181
// in the last row, yet 'late' precedes 'nextDay'. Two places give 'concentration' once, and the F
// among them adds 'disclaimer'.
it.each<[string, 'BUY' | 'SELL', Partial<Parameters<typeof warningsFor>[0]>, OrderWarning[]]>([
  ['a plain order', 'BUY', {}, []],
  ['who stays within the limits', 'BUY', { concentration: [place('P')] }, ['concentration']],
  ['who gets an answer that nobody knows', 'BUY', { concentration: [place('N/A')] }, ['concentration']],
  [
    'who passes one, late in the day',
    'BUY',
    { concentration: [place('P'), place('F')], warnings: ['1181'], vcStatus: 'Y' },
    ['concentration', 'disclaimer', 'late', 'care'],
  ],
  ['a seller', 'SELL', { warnings: ['1181'], vcStatus: 'Y' }, ['late']],
  ['a seller with a loan', 'SELL', { warnings: ['1182', '1181', '8080'] }, ['collateral', 'late', 'nextDay']],
])('warns %s', (_, side, order, warnings) => {
  expect(warningsFor({ ...plain, ...order }, side)).toEqual(warnings);
});

// The side decides as well as the code: 1182 can be passed by a seller and not by a buyer.
// Undefined means that the refusal stands.
it.each([
  ['1182', 'BUY', undefined],
  ['1182', 'SELL', 'nextDay'],
  ['4136', 'SELL', undefined],
  ['4136', 'change', 'visibility'],
  ['7081', 'change', undefined],
] as const)('lets the customer pass what the bank refuses as %s to %s: %s', (code, kind, warning) => {
  expect(warningBehind(code, kind)).toBe(warning);
});

// One late code in the list is enough, wherever it stands.
it.each([
  [['8080', '1182'], true],
  [['1514'], true],
  [['1181'], true],
  [['8080'], false],
])('knows whether the bank deals with an order later, of which it says %j', (warnings, isLater) => {
  expect(isAfterHours({ warnings })).toBe(isLater);
});

it.each([
  ['the bond’s currency', ['SGD', 'USD', 'HKD', 'USD'], ['USD', 'USD', 'SGD', 'HKD']],
  ['the market’s own, without one in the bond’s', ['HKD', 'SGD'], ['SGD', 'HKD']],
])('puts accounts in %s first', (_, currencies, sorted) => {
  const accounts = currencies.map((currencyCode) => ({ currencyCode }));
  expect(preferring(accounts, ['USD', 'SGD']).map(({ currencyCode }) => currencyCode)).toEqual(sorted);
});

// The rate comes from the order itself: 7800.00 / 1000.00 = 7.8, and 7.8 × 1010.00 = 7878.00.
// Without a maximum or a total, the settlement amount stands as it is.
it.each([
  ['one that waits', { maximumSettleAmount: '1010.00' }, '7878.00'],
  ['one that is carried out at once', {}, '7800.00'],
  ['one of which the bank says no more', { totalAmount: undefined }, '7800.00'],
])('knows what an order takes at most from an account in another currency: %s', (_, latest, most) => {
  const reviewed = { settlementAmount: '7800.00', totalAmount: '1000.00', ...latest };
  expect(mostSettled(reviewed as ReviewedBondOrder)?.toFixed(2)).toBe(most);
});

// Without a rate, the estimate counts for one lot: 42.50 × 3000 / 1000 = 127.50. A rate goes
// before it: 4.25% of 3000 is 127.50 too, though an estimate of 4250.00 would give far more.
it.each([
  [{}, '127.50'],
  [{ couponRate: '4.25', estimatedAnnualCoupon: '4250.00' }, '127.50'],
  [{ securitySubtype: 'ZERO_COUPON' }, undefined],
  [{ minimumTradingLot: undefined }, undefined],
])('reckons what so much of a bond brings in a year: %j', (more, coupon) => {
  const bond = { estimatedAnnualCoupon: '42.50', minimumTradingLot: '1000', ...more } as BondRecord;
  expect(couponFor(bond, '3000' as Decimal)).toBe(coupon);
});
