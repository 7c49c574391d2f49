/*
 * Checks the rules of deposits in two currencies on small hand-made records, without starting the
 * app or a service. The records carry just the fields that a rule reads and are cast to the full
 * types, so a rule that begins to read another field finds undefined here.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { BellquayAccount, BellquayRelationship, OfferedRate } from './records';
import {
  faultIn,
  getValidCHPS,
  isEligible,
  isHindered,
  isWithin,
  offeredTenor,
  strikeAndDistanceLimit,
  tenorIn,
} from './rules';

/**
 * The id joins product code and relationship type, so an expected 'CHPS SOL' tells which record
 * came through the filter.
 */
const account = (productCode: string, relationshipType = 'SOL') =>
  ({ accountId: `${productCode} ${relationshipType}`, productCode, relationshipType }) as BellquayAccount;

/**
 * One account that passes, one that fails by its product code and two that fail by their
 * relationship type.
 */
const accountDetails = [account('CHPS'), account('CHCA'), account('CHPS', 'JAN'), account('CHPS', 'POA')];

it.each([
  ['its own savings accounts', '7000041', ['CHPS SOL']],
  ['nothing without an umbrella account', '0000000000', []],
  ['nothing where none is named', undefined, []],
])('offers a relationship %s', (_, umbrellaAccountId, expected) => {
  const relationship = { accountDetails, umbrellaAccountId } as unknown as BellquayRelationship;
  expect(getValidCHPS(relationship).map(({ accountId }) => accountId)).toEqual(expected);
});

// The pair is eligible, then hindered. An empty list of checks is eligible, as every() holds for
// no entries, while a missing list is neither.
it.each([
  [
    [true, true],
    [true, false],
  ],
  [
    [true, false],
    [false, true],
  ],
  [[], [true, false]],
  [undefined, [false, false]],
])('lets a relationship with the checks %o place deposits, or put them right: %o', (flags, expected) => {
  const verifyEntries = flags?.map((successFlag) => ({ successFlag }));
  const relationship = { verifyEntries } as unknown as BellquayRelationship;
  expect([isEligible(relationship), isHindered(relationship)]).toEqual(expected);
});

// Sorted as text, '100.5' would come first and '99.8' last, which would turn the limits round.
// Both ends belong to the range, and '99.80' equals '99.8'.
it('takes the limits of an own strike price from the offers, by their worth and not by their text', () => {
  const offers = ['99.8', '101.2', '100.5'].map(
    (strikePrice) => ({ currencyOptionDetails: { strikePrice } }) as OfferedRate,
  );
  const limits = strikeAndDistanceLimit(offers, 'strikePrice');
  expect(limits).toEqual({ lower: '99.8', upper: '101.2' });
  const isAllowed = (value: string) => isWithin(value as Decimal, limits);
  expect(['99.7', '99.80', '101.2', '101.21'].map(isAllowed)).toEqual([false, true, true, false]);
  expect(strikeAndDistanceLimit([], 'strikePrice')).toBeUndefined();
});

// Both bounds are themselves allowed: 1000 meets a minimum of 1000.00, and 5200.00 may use up the
// whole balance.
it.each([
  [undefined, 'tooLittle'],
  ['999.99', 'tooLittle'],
  ['1000', undefined],
  ['5200.00', undefined],
  ['5200.01', 'tooMuch'],
])('finds in %s the fault %s', (amount, fault) => {
  const from = { minimumAmount: '1000.00', availableBalance: '5200.00' } as BellquayAccount;
  expect(faultIn(amount as Decimal | undefined, from)).toBe(fault);
});

it('takes any amount but zero where the bank tells no least one', () => {
  const faults = ['0', '0.01'].map((amount) => faultIn(amount as Decimal, {} as BellquayAccount));
  expect(faults).toEqual(['tooLittle', undefined]);
});

// MONTH_0 fails because the number may not begin with zero, YEAR_1 because of its unit. WEEK_1 is
// well formed but not on offer, so the first tenor, MONTH_1, takes its place.
it('takes any number of weeks and months, and begins with one that is on offer', () => {
  expect(['WEEK_1', 'MONTH_6', 'MONTH_0', 'YEAR_1', undefined].map(tenorIn)).toEqual([
    'WEEK_1',
    'MONTH_6',
    undefined,
    undefined,
    undefined,
  ]);
  const tenors = (['MONTH_1', 'MONTH_6'] as const).map((tenorCode) => ({ tenorCode, rates: [] }));
  const rates = { foreignExchangeRate: '1.1' as Decimal, tenors };
  expect([offeredTenor(rates, 'MONTH_6'), offeredTenor(rates, 'WEEK_1')]).toEqual(['MONTH_6', 'MONTH_1']);
});
