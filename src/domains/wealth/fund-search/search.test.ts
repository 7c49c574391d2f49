/*
 * Tests the rules of the fund search as plain functions, without a page or a server: how choices
 * become a wish, which return a row shows, how picks join the results, what hinders a purchase and
 * which tabs appear. The records hold only the fields that a case needs and are cast to the full
 * types, so a function that begins to read another field may need more data here.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { withListedReturns } from '#domains/wealth/shared/fund-lines';
import type { FundInvestor, FundRecord, FundRow } from '#domains/wealth/shared/fund-records';
import {
  everything,
  filtersIn,
  highestRating,
  newSearch,
  obstacleOf,
  returnOf,
  type SortOrder,
  summaryOf,
  tabsFor,
  wishOf,
  withPicks,
} from './search';

const fund = (fundCode: string, more: Partial<FundRecord> = {}) => ({ fundCode, ...more }) as FundRow;

it('asks for what is chosen, within the limits of the search', () => {
  const choices = { ...everything, currencies: ['EUR'], sectors: ['Health', 'Energy'], isHouseFirst: true };
  // One currency and two sectors are two kinds of filter, and isHouseFirst is not counted.
  expect(filtersIn(choices)).toBe(2);
  const search = { ...newSearch(), choices, keyword: 'green' };
  expect(wishOf(search)).toMatchObject({ currencies: ['EUR'], isHouseFirst: true, keyword: 'green' });
  // The currency of the search itself takes the place of the chosen EUR and is not added to it.
  const limited = wishOf({ ...search, currency: 'HKD', riskRating: '3' });
  expect(limited).toMatchObject({ currencies: ['HKD'], riskRating: '3' });
});

// A return of 0.00 is hidden like a missing one, and sorting by risk shows none even though the
// fund has earned something.
it.each<[SortOrder, string | undefined, object | undefined]>([
  ['ONEYEARRANGE', '9.05', { years: 1, amount: '9.05' }],
  ['ONEYEARRANGE', '0.00', undefined],
  ['THREEYEARRANGE', undefined, undefined],
  ['RISKRATING', '9.05', undefined],
])('shows by %s what %s earns', (sortBy, earned, shown) => {
  const returns = { oneYearReturn: earned, threeYearReturn: earned } as Partial<FundRecord>;
  expect(returnOf(fund('A', returns), sortBy)).toEqual(shown);
});

it('keeps what was picked before behind what is found', () => {
  const [a, b, c] = [fund('A'), fund('B'), fund('C')];
  // The fund in both lists keeps its place among those found; only the missing one is added behind
  // them.
  expect(withPicks([a, b], [c, b])).toEqual([a, b, c]);
});

it.each([
  [[], 'All sectors'],
  [['TECH'], 'Technology'],
  [['TECH', 'HLTH'], '2 chosen'],
])('sums up %j as %s', (chosen, words) => {
  // HLTH is not in the list on purpose: from two choices on, only their number is used, and no
  // description is looked up.
  const list = [{ code: 'TECH', description: 'Technology' }];
  const texts = { all: 'All sectors', several: (count: number) => `${count} chosen` };
  expect(summaryOf(chosen, list, texts)).toBe(words);
});

it('finds what keeps a relationship from buying, and the riskiest fund that suits any', () => {
  const able = {
    canOrder: { once: true },
    accounts: {},
    hasProfile: true,
    riskRating: '3',
    knowsFunds: true,
  } as FundInvestor;
  const others = [
    { ...able, canOrder: { once: false, monthly: false } },
    { ...able, hasProfile: false, riskRating: undefined },
    { ...able, knowsFunds: false, riskRating: '5' },
  ];
  // Wrapped in a function, because map would otherwise hand the index over as the rules.
  const obstacles = [able, ...others].map((one) => obstacleOf(one));
  expect(obstacles).toEqual([undefined, 'account', 'profile', 'knowledge']);
  const accounts = { once: [], monthly: [{ accountId: 'R' }] } as unknown as FundInvestor['accounts'];
  // He can't order once, only monthly, and needs the rules given below to be free of obstacles.
  const saver = { ...able, canOrder: { once: false, monthly: true }, accounts };
  expect(obstacleOf(saver, { isRspAcctSupported: true, individualRspTxnSupported: true })).toBeUndefined();
  // The rating of 5 belongs to one who lacks the knowledge to buy: the highest rating doesn't ask
  // about obstacles.
  expect(highestRating([able, ...others])).toBe('5');
  expect(highestRating([{ ...able, riskRating: undefined }])).toBeUndefined();
});

it('offers only the views that have something to show', () => {
  const shares = [{ name: 'Asia', percentage: 100 }];
  const empty = { mutualFundReturns: [], assetAllocation: [], regionalExposure: [], sectorList: [] };
  const funds = [empty, { ...empty, sectorList: shares }] as unknown as readonly FundRecord[];
  // Ratings need no data, and it is enough that the second fund has sectors.
  expect(tabsFor(funds)).toEqual(['ratings', 'sectors']);
  // The list in which he has found one knows what it has brought.
  const listed = withListedReturns(
    empty as unknown as FundRecord,
    fund('A', { threeYearReturn: '4.2' as Decimal }),
  );
  expect(tabsFor([listed])).toEqual(['performance', 'ratings']);
});
