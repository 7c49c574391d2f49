/*
 * Checks the facts shown about a bond and an order: overview, prices, yields and ratings. The real
 * English texts are used, so expected labels change with the JSON file. Facts are compared as
 * label and value pairs, and because `toEqual` takes an undefined key for a missing one, a row can
 * cancel an expected fact by setting it to undefined.
 */
import { expect, it } from 'vitest';
import { moneyFormat } from '#base/money';
import type { BondCosts, BondOrderWish, BondRecord } from '../shared/bond-records';
import { costsOf, overviewOf, ratingsOf, yieldsFor } from './facts';
import content from './texts/ebonds.en.json';
import { wordsOf } from './words';

const words = wordsOf(content.ebonds.ebonds200Content);
/**
 * `String` ignores its second argument, so an amount formatted by it would lose its number. The
 * cases here leave such facts out or filter them away.
 */
const money = { format: moneyFormat('HK'), formatCurrencyHelper: String } as unknown as Parameters<
  typeof overviewOf
>[2];
const bond = {
  securityCurrencyCode: 'USD',
  securitySubtype: 'FIXED',
  couponRate: '4.25',
  couponFrequency: 'SEMI_ANNUAL',
  debtSeniority: 'SENIOR',
  minimumTradingLot: '1000.00',
  lotSize: '1000.00',
  longTermRatingAgency: { sAndpRating: 'AA', fitchRating: 'AA' },
  longTermRatingOutlookAgency: {},
  longTermIssuerRatingAgency: { fitchRating: 'A' },
} as unknown as BondRecord;

/**
 * Expected in each overview below unless a row overrides it. The space after the currency is a
 * non-breaking one.
 */
const limits = { Rank: 'Senior', 'Smallest order': 'USD\u00a01,000', 'In steps of': 'USD\u00a01,000' };

it.each([
  [
    'never due',
    { isPerpetual: true },
    {
      'Paid back on': 'No fixed day',
      'Years until then': 'No fixed day',
      Coupon: '4.25% fixed',
      'Coupons paid': 'Twice a year',
    },
  ],
  [
    'without coupons',
    { securitySubtype: 'ZERO_COUPON', couponFrequency: undefined, maturityDate: '2028-12-01' },
    { 'Paid back on': '01 Dec 2028', Coupon: 'None' },
  ],
  [
    'of a kind that the app doesn’t know',
    { securitySubtype: 'STEPPED', couponFrequency: 'WEEKLY', debtSeniority: 'N/A' },
    { Coupon: '4.25%', Rank: undefined },
  ],
])('tells of a bond that is %s no day or coupon that it hasn’t', (_, change, told) => {
  const facts = overviewOf({ ...bond, ...change } as BondRecord, words.facts, money);
  const all = Object.fromEntries(facts.map(({ label, value }) => [label, value]));
  expect(all).toEqual({ ...limits, ...told });
});

// The price is worked back from the principal: 2970 × 100 / 3000 = 99.00, which differs from
// 105.00, so the limit is shown as well. 2940 × 100 / 3000 = 98.00 equals the offer, and one price
// is enough.
it.each([
  ['105.00', '2970.00', { 'Price for 100': '99.00', 'Your limit for 100': '105.00' }],
  ['98.00', '2940.00', { 'Price for 100': '98.00' }],
])('tells what is paid from the limit, where 99 would do and %s is offered', (customerPrice, paid, shown) => {
  const wish = { quantity: '3000.00', customerPrice } as BondOrderWish;
  const costs = { principalAmount: paid } as BondCosts;
  const prices = costsOf(wish, costs, content.ebonds.eBondsCosts, undefined, money).filter(({ label }) =>
    label.endsWith('100'),
  );
  expect(Object.fromEntries(prices.map(({ label, value }) => [label, value]))).toEqual(shown);
});

// With an ask price of 99.00, an offer of 99.00 or 101.00 takes over the bond's own yield of 4.50.
// At 98.00 that yield wouldn't hold, so there is none, unless the bank names one itself, as 4.70.
it.each([
  ['99.00', {}, { yieldToMaturity: '4.50' }],
  ['101.00', {}, { yieldToMaturity: '4.50' }],
  ['98.00', {}, {}],
  ['98.00', { yieldToMaturity: '4.70' }, { yieldToMaturity: '4.70' }],
])('knows what an order at %s yields of which the bank says %j', (customerPrice, told, yields) => {
  const offered = { ...bond, askPrice: '99.00', yieldToMaturityAskPrice: '4.50', limits: {} } as BondRecord;
  expect(yieldsFor(told as BondCosts, offered, 'BUY', { customerPrice } as BondOrderWish)).toEqual(yields);
});

// A group without a rating is dropped: the outlooks are empty in both rows, and the issuer has a
// rating from Fitch alone, so its group goes when Fitch is hidden.
it.each([
  [true, { 'Of the bond': ['S&P', 'Fitch'], 'Of the issuer': ['Fitch'] }],
  [false, { 'Of the bond': ['S&P'] }],
])('names the agencies that have a rating, the third one: %s', (isShowFitch, groups) => {
  const shown = ratingsOf(bond, words.ratings, isShowFitch);
  expect(Object.fromEntries(shown.map(({ label, facts }) => [label, facts.map((one) => one.label)]))).toEqual(
    groups,
  );
});
