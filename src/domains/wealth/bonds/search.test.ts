/*
 * Pins down the pure functions of the bond search: counting filters, checking ranges, wording
 * them, ticking currencies, and turning a search into a request. The wording is checked against
 * the real English texts, so a change in that JSON file can fail these tests too.
 */
import { describe, expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { BondRecord } from '../shared/bond-records';
import { aboutBond, between, currenciesAfter, faultIn, filtersIn, newSearch, wishOf } from './search';
import texts from './texts/ebonds.en.json';

/**
 * Only a cast: the text isn't checked or converted.
 */
const decimal = (text: string) => text as Decimal;

describe('the filters', () => {
  it('count what narrows the list, and nothing else', () => {
    expect(filtersIn({})).toBe(0);
    // Four are counted: the issuers once, however many there are, isCallable because false is a
    // choice too, and the two ranges separately. An empty list, undefined, and an object with only
    // undefined values don't count.
    expect(
      filtersIn({
        currencies: [],
        issuers: ['Nordlys Bank', 'City Transit'],
        isCallable: false,
        isInvestmentGrade: undefined,
        creditRating: { lowest: undefined },
        ranges: { tenor: { minimum: decimal('2') }, coupon: { maximum: decimal('5') } },
      }),
    ).toBe(4);
  });

  it.each([
    ['', '', undefined],
    ['3', '', undefined],
    ['3', '3.5', undefined],
    ['3', '3', { end: 'maximum', reason: 'tooLow' }],
    ['10', '9', { end: 'maximum', reason: 'tooLow' }],
    ['0', '9', { end: 'minimum', reason: 'none' }],
    ['', '0', { end: 'maximum', reason: 'none' }],
  ])('take a range from %j to %j: %j', (minimum, maximum, fault) => {
    // An empty text stands for an open end. The text "0" is not empty, so it reaches faultIn as a
    // number and is refused.
    const end = (text: string) => (text ? decimal(text) : undefined);
    expect(faultIn({ minimum: end(minimum), maximum: end(maximum) })).toEqual(fault);
  });
});

it.each([
  ['2 years', '5 years', '2 years to 5 years'],
  ['3%', undefined, 'from 3%'],
  [undefined, 'AA', 'up to AA'],
  [undefined, undefined, ''],
])('says what is between %j and %j', (minimum, maximum, text) => {
  expect(between(minimum, maximum, texts.ebonds.eBondsFilter_100)).toBe(text);
});

it.each([
  ['', ['USD'], [''], ['', 'EUR', 'USD']],
  ['', [''], [], []],
  ['USD', [''], ['USD'], ['USD']],
  ['USD', ['', 'EUR', 'USD'], ['EUR'], ['EUR']],
  ['USD', ['EUR'], ['', 'EUR', 'USD'], ['', 'EUR', 'USD']],
])('ticks after a tap on %j among %j: %j, or with each currency %j', (tapped, chosen, alone, each) => {
  // With both currencies ticked, "all" joins them in either mode, as the last row shows. Clearing
  // one of them, as in the row before, takes "all" away.
  const currencies = ['EUR', 'USD'];
  expect(currenciesAfter(tapped, chosen, currencies, false)).toEqual(alone);
  expect(currenciesAfter(tapped, chosen, currencies, true)).toEqual(each);
});

it('begins each category in its own order', () => {
  expect(wishOf(newSearch('ShortTenor'))).toMatchObject({
    category: 'ShortTenor',
    sortBy: 'tenor',
    sortByDirection: 'ASCENDING',
  });
});

it.each([
  ['FIXED', '4.25', '2031-06-15', '4,25% fixed | until 2031 | USD'],
  ['FLOATING', '4', undefined, '4% for now | without end | USD'],
  ['ZERO_COUPON', undefined, '2028-12-01', 'No interest payments | until 2028 | USD'],
  ['STEPPED', '4', '2028-12-01', ''],
] as const)(
  'tells of a bond with %s interest in a line',
  (securitySubtype, couponRate, maturityDate, line) => {
    // Only the fields that aboutBond reads are given, hence the cast. A bond without a maturity
    // date counts as perpetual.
    const bond = {
      securitySubtype,
      couponRate,
      maturityDate,
      securityCurrencyCode: 'USD',
      isPerpetual: !maturityDate,
    } as unknown as BondRecord;
    // In the function's result, a no-break space stands before each bar; the table has ordinary
    // spaces for legibility, so they are swapped here. STEPPED has no text of its own and yields
    // an empty line.
    expect(aboutBond(bond, texts.ebonds.eBondsWatchlist_100, { thousands: ' ', decimal: ',' })).toBe(
      line.replaceAll(' |', '\u00a0|'),
    );
  },
);
