import Big from 'big.js';
import * as v from 'valibot';
import { addDays, daysBetween, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { FundCriteria, FundRecord } from '#domains/wealth/shared/fund-records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type FundOffer, offerFor } from '#stand-ins/bank/books/fund-offers';
import {
  allClasses,
  cutOffTime,
  distributions,
  frequencies,
  type Fund,
  fundOf,
  funds,
  fundTypes,
  returnOver,
  valueOn,
  volatilityOf,
} from '#stand-ins/bank/books/funds';
import { decimal, describeOffer, paperOf, rowOf } from '#stand-ins/bank/fund-rows';
import { paged } from '#stand-ins/bank/paged';
import { pdfOf } from '#stand-ins/bank/pdf';

const facts = {
  assetTypes: 'type',
  currencies: 'currency',
  regions: 'region',
  sectors: 'sector',
  fundHouses: 'house',
} as const satisfies Record<string, keyof Fund>;

/** What occurs in the catalogue. */
const valuesOf = (fact: keyof Fund, all = funds) =>
  [...new Set(all.map((fund) => String(fund[fact])))].sort();

const list = (codes: readonly string[], texts: Readonly<Record<string, string>> = {}) =>
  codes.map((code) => ({ code, description: texts[code] ?? code }));

const criteria = (): FundCriteria => ({
  fundAssetTypeList: list(valuesOf('type'), fundTypes),
  currencyCodeList: list(valuesOf('currency')),
  regionList: list(valuesOf('region')),
  sectorList: list(valuesOf('sector')),
  fundHouseList: list(valuesOf('house')),
  distributionTypeList: list(Object.keys(distributions), distributions),
  distributionFrequencyList: list(Object.keys(frequencies), frequencies),
});

/** What funds of each type are made of, in percent. */
const mixtures: Readonly<Record<Fund['type'], Readonly<Record<string, number>>>> = {
  SHARES: { Shares: 97, Cash: 3 },
  BONDS: { Bonds: 96, Cash: 4 },
  MIXED: { Shares: 54, Bonds: 41, Cash: 5 },
  MONEY_MARKET: { 'Bills and deposits': 100 },
};

const papers = { factsheet: 'Fact sheet', prospectus: 'Prospectus', terms: 'Terms for fund orders' };
const allPapers = { ...papers, offer: 'Terms of the offer' };

function describe(fund: Fund, offer?: FundOffer): FundRecord {
  const years = [10, 5, 3, 1].find((count) => returnOver(fund, 12 * count));
  const months = Math.floor(daysBetween(fund.launchedOn, today()) / 30.5);
  const assets = new Big(fund.size).times(1_000_000);
  const rest = 100 - fund.holdings.reduce((all, [, percent]) => all + percent, 0);
  return {
    ...rowOf(fund),
    offer: offer && describeOffer(fund, offer),
    feePercentage: fund.fee.toFixed(),
    minimumUnitsForRedemption: fund.minimumUnits.toFixed() as Decimal,
    customerCutOffTime: cutOffTime,
    fundAssetsUnderManagement: decimal(fund, assets),
    averageAnnualPerformancePercentage: returnOver(fund, years ? 12 * years : months),
    averageReturnDurationInYears: years,
    riskExposure: { voltatilityValue: volatilityOf(fund), voltatilityInYears: Math.min(3, years ?? 1) },
    assetClass: {
      assetClassName: fundTypes[fund.type],
      inceptionDate: fund.launchedOn,
      fundBaseCurrencyCode: fund.currency,
      shareClassCurrencyCode: fund.currency,
      domicileCountryCode: fund.domicile,
      dividendDistributionFrequency: distributions[fund.distribution],
    },
    mutualFundHoldingsList: fund.holdings.map(([holdingsName, holdingsWeightage]) => ({
      holdingsName,
      holdingsCurrencyCode: fund.currency,
      fundHoldingsAmount: decimal(fund, assets.times(holdingsWeightage).div(100)),
      holdingsWeightage,
    })),
    assetAllocation: Object.entries(mixtures[fund.type]).map(([name, percentage]) => ({ name, percentage })),
    regionalExposure: [
      { name: fund.region, percentage: rest > 0 ? 92 : 100 },
      ...(rest > 0 ? [{ name: 'Other regions', percentage: 8 }] : []),
    ],
    sectorList: [
      { name: fund.sector, percentage: fund.sector === 'General' ? 100 : 84 },
      ...(fund.sector === 'General' ? [] : [{ name: 'Other sectors', percentage: 16 }]),
    ],
    documents: Object.entries(papers).map(([kind, title]) => ({ title, url: paperOf(fund, kind) })),
  };
}

const names = v.optional(v.array(v.string()), []);
const wish = v.object({
  keyword: v.optional(v.pipe(v.string(), v.trim(), v.toLowerCase()), ''),
  assetTypes: names,
  currencies: names,
  regions: names,
  sectors: names,
  fundHouses: names,
  distributionType: v.optional(v.string()),
  distributionFrequencies: names,
  starRatings: v.optional(v.array(v.number()), []),
  tag: v.optional(v.string()),
  minimumStars: v.optional(v.number(), 1),
  riskRating: v.optional(v.pipe(v.string(), v.transform(Number)), '6'),
  minimumAmountFrom: v.optional(v.pipe(v.string(), v.decimal())),
  minimumAmountUpTo: v.optional(v.pipe(v.string(), v.decimal())),
  sortBy: v.optional(v.string(), 'ONEYEARRANGE'),
  houseFirst: v.optional(v.string()),
  nextStartIndex: v.optional(v.string(), '0'),
});

const earned = (months: number) => (fund: Fund) => -Number(returnOver(fund, months) ?? -100);

/** The lowest comes first. */
const orders: Readonly<Record<string, (fund: Fund) => number>> = {
  ONEYEARRANGE: earned(12),
  THREEYEARRANGE: earned(36),
  FIVEYEARRANGE: earned(60),
  YIELD_RANGE: earned(12),
  RISKRATING: ({ risk }) => risk,
  SUB_SETTLE_DAYS: ({ settleDays }) => settleDays,
};

function search({ body }: ServiceCall) {
  const wanted = v.parse(wish, body);
  const { keyword, distributionType, distributionFrequencies, tag, riskRating, houseFirst } = wanted;
  const { minimumStars, starRatings, minimumAmountFrom, minimumAmountUpTo } = wanted;
  const place = orders[wanted.sortBy] ?? earned(12);
  const found = funds
    .filter(
      (fund) =>
        [fund.name, fund.code, fund.isin].some((text) => text.toLowerCase().includes(keyword)) &&
        Object.entries(facts).every(([name, fact]) => {
          const chosen = wanted[name as keyof typeof facts];
          return chosen.length === 0 || chosen.includes(fund[fact]);
        }) &&
        (!distributionType || fund.distribution === distributionType) &&
        (distributionFrequencies.length === 0 ||
          distributionFrequencies.some((frequency) => frequency === fund.pays)) &&
        (!tag || fund.tags?.some((one) => one === tag)) &&
        fund.stars >= minimumStars &&
        (starRatings.length === 0 || starRatings.includes(fund.stars)) &&
        fund.risk <= riskRating &&
        (!minimumAmountFrom || fund.minimum.gte(minimumAmountFrom)) &&
        (!minimumAmountUpTo || fund.minimum.lte(minimumAmountUpTo)),
    )
    .toSorted(
      (one, other) =>
        Number(other.house === houseFirst) - Number(one.house === houseFirst) || place(one) - place(other),
    );
  const query = new URLSearchParams({ nextStartIndex: wanted.nextStartIndex });
  return { ...paged('funds', found.map(rowOf), query), total: found.length };
}

function history({ query }: ServiceCall) {
  const fund = fundOf(query.get('fundCode'));
  const first = query.get('startDate') ?? '';
  const weeks = Math.min(600, Math.max(0, Math.floor(daysBetween(first, today()) / 7)));
  const days = Array.from({ length: weeks + 1 }, (_, week) => addDays(today(), -7 * (weeks - week)));
  return {
    values: days.flatMap((date) => {
      const value = valueOn(fund, date)?.toFixed();
      return value ? { date, value } : [];
    }),
  };
}

/** The funds that the bank offers. */
export const fundSearch: Answers = {
  services: {
    'mutualFundSearch/search': search,
    'mutualFundSearch/criteria': criteria,
    'mutualFund/getMutualFundDetails': ({ query, customer }) => {
      const fund = fundOf(query.get('fundCode'));
      return describe(fund, offerFor(customer.books, fund));
    },
    'mutualFund/retrieveCumulativeNetAssetValue': history,
  },
  documents: Object.fromEntries(
    allClasses.flatMap((fund) =>
      Object.entries(allPapers).map(([kind, title]) => [
        paperOf(fund, kind),
        () =>
          pdfOf(`${fund.name}: ${title}`, [
            `ISIN ${fund.isin}, managed by ${fund.house}`,
            `Risk rating ${fund.risk} of 6`,
            'What a fund is worth can fall as well as rise. You may get back less than you have invested.',
          ]),
      ]),
    ),
  ),
};
