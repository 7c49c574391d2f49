/*
 * Answers searches in the fund catalogue and gives the details, prices, past values and papers of
 * single funds. Criteria hands out the codes to filter by, and search compares the same codes with
 * each fund before it sorts and pages the matches. The other services look a fund up by its code
 * and build their answer from it, except selection, which ranks funds within an investor’s risk
 * rating. Nothing here changes the catalogue or the customer’s books.
 */
import Big from 'big.js';
import * as v from 'valibot';
import { addDays, addMonths, daysBetween, today } from '#base/days';
import type { Answer } from '#bank/calls';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import {
  cutOffTime,
  distributions,
  frequencies,
  type Fund,
  fundOf,
  funds,
  fundTypes,
  indicatorOf,
  returnOver,
  valueOn,
  volatilityOf,
} from '#stand-ins/bank/books/funds';
import { decimal, rowOf } from '#stand-ins/bank/fund-rows';
import { paged } from '#stand-ins/bank/paged';
import { pdfOf } from '#stand-ins/bank/pdf';

/**
 * Ties a field of the request to the property of Fund it filters. Search walks through these
 * pairs, so a new filter of this kind needs an entry here and a field of the same name in wish.
 */
const facts = {
  searchByFundAssetType: 'type',
  searchByCurrency: 'currency',
  searchByRegion: 'region',
  searchBySector: 'sector',
  searchByFundHouse: 'house',
} as const satisfies Record<string, keyof Fund>;

/** What occurs in the catalogue. */
const valuesOf = (fact: keyof Fund) => [...new Set(funds.map((fund) => String(fund[fact])))].sort();

/**
 * Currencies, regions, sectors and houses are gathered from the catalogue, so each choice fits at
 * least one fund. Types, distributions and frequencies come from fixed tables and may fit none.
 * Where a value has no separate code, it serves as both code and description.
 */
const criteria = (): Answer<'mutualFundSearch/fundSearchApplyFilter'> => ({
  fundAssetTypeList: Object.entries(fundTypes).map(([fundAssetTypeCode, fundAssetTypeDescription]) => ({
    fundAssetTypeCode,
    fundAssetTypeDescription,
  })),
  currencyCodeList: valuesOf('currency').map((currencyCode) => ({
    currencyCode,
    currencyCodeDescription: currencyCode,
  })),
  regionList: valuesOf('region').map((regionCode) => ({ regionCode, regionDescription: regionCode })),
  sectorList: valuesOf('sector').map((sectorCode) => ({ sectorCode, sectorDescription: sectorCode })),
  fundHouseList: valuesOf('house').map((fundHouseCode) => ({ fundHouseCode, fundHouseName: fundHouseCode })),
  distributionTypeList: Object.entries(distributions).map(([distCode, distDescription]) => ({
    distCode,
    distDescription,
  })),
  distributionFrequencyList: Object.entries(frequencies).map(([frequencyCode, frequencyDescription]) => ({
    frequencyCode,
    frequencyDescription,
  })),
});

/** What funds of each type are made of, in percent. */
const mixtures: Readonly<Record<Fund['type'], Readonly<Record<string, number>>>> = {
  SHARES: { Shares: 97, Cash: 3 },
  BONDS: { Bonds: 96, Cash: 4 },
  MIXED: { Shares: 54, Bonds: 41, Cash: 5 },
  MONEY_MARKET: { 'Bills and deposits': 100 },
};

/**
 * The keys are the values of type in a document request. A type that isn’t among them still gives
 * a paper, titled “Document”.
 */
const papers: Readonly<Record<string, string>> = {
  FACTSHEET: 'Fact sheet',
  PROSPECTUS: 'Prospectus',
  TERMS: 'Terms for fund orders',
};

const paperOn = (fund: Fund, type: string) =>
  pdfOf(`${fund.name}: ${papers[type] ?? 'Document'}`, [
    `ISIN ${fund.isin}, managed by ${fund.house}`,
    `Risk rating ${fund.risk} of 6`,
    'What a fund is worth can fall as well as rise. You may get back less than you have invested.',
  ]);

/**
 * Whole years are expected from 12 months on: 1 gives “1 month”, 6 “6 months”, 12 “1 year” and 36
 * “3 years”, but 18 would give “1.5 years”.
 */
const periodName = (months: number) =>
  months < 12 ? `${months} month${months > 1 ? 's' : ''}` : `${months / 12} year${months > 12 ? 's' : ''}`;

function describe(fund: Fund): Answer<'mutualFund/getMutualFundDetails'> {
  // Takes the longest of these spans for which the fund has a return, so the order from 10 down to
  // 1 matters. If there are returns for 3 years and 1 year but not for 5 or 10, years is 3. If
  // there are none, it stays undefined.
  const years = [10, 5, 3, 1].find((count) => returnOver(fund, 12 * count));
  // Used only when years is undefined. A month counts as 30.5 days, rounded down, so a fund
  // launched 200 days ago is measured over 6 months.
  const months = Math.floor(daysBetween(fund.launchedOn, today()) / 30.5);
  // The size of a fund is in millions. A size of 200 makes 200,000,000, of which a holding of 5
  // percent is 10,000,000.
  const assets = new Big(fund.size).times(1_000_000);
  // The share that the named holdings leave open. It only decides whether other regions are shown,
  // not how large they are.
  const rest = 100 - fund.holdings.reduce((all, [, percent]) => all + percent, 0);
  // Holdings that add up to 30 leave 70, so the region gets 92 and “Other regions” the remaining
  // 8. When they reach 100, the region gets all of it and the second row is left out. Both figures
  // must add up to 100.
  const inRegion = rest > 0 ? 92 : 100;
  return {
    fundCode: fund.code,
    isinCode: fund.isin,
    fundName: fund.name,
    fundCurrencyCode: fund.currency,
    riskRating: String(fund.risk),
    netAssetValueAmount: fund.price.toFixed(),
    netAssetvalueDate: today(),
    initialMinimumSubscriptionAmount: decimal(fund, fund.minimum),
    customerCutOffTime: cutOffTime,
    fundAssetsUnderManagement: decimal(fund, assets),
    averageAnnualPerformancePercentage: returnOver(fund, years ? 12 * years : months),
    averageReturnDurationInYears: years,
    mutualFundReturns: [1, 3, 6, 12, 36, 60].flatMap((period) => {
      // Periods without a return are dropped rather than shown empty, so a young fund has fewer
      // rows.
      const averageReturnAmount = returnOver(fund, period);
      return averageReturnAmount ? { averageReturnPeriod: periodName(period), averageReturnAmount } : [];
    }),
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
    assetClassDetails: Object.entries(mixtures[fund.type]).map(([assetClassName, assetValuePercentage]) => ({
      assetClassName,
      assetValuePercentage,
    })),
    regionalExposure: [
      { exposureRegion: fund.region, exposureValueInPercentage: inRegion },
      ...(rest > 0 ? [{ exposureRegion: 'Other regions', exposureValueInPercentage: 8 }] : []),
    ],
    exposedValueInPercentage: inRegion,
    sectorList: [
      { sectorCode: fund.sector, sectorValue: fund.sector === 'General' ? 100 : 84 },
      ...(fund.sector === 'General' ? [] : [{ sectorCode: 'Other sectors', sectorValue: 16 }]),
    ],
    feeDetails: [
      { feeDescription: 'OneTimeFee', feePercentage: fund.fee.toFixed() },
      { feeDescription: 'RSPFee', feePercentage: fund.fee.toFixed() },
    ],
  };
}

const priceOf = (fund: Fund): Answer<'mutualFund/getMutualFundPricingDetails'> => ({
  fundCode: fund.code,
  isinCode: fund.isin,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  minimumSubscriptionAmount: decimal(fund, fund.minimum),
  maximumSubscriptionAmount: decimal(fund, fund.maximum),
  regularSavingsPlanAmount: decimal(fund, fund.monthlyMinimum),
  netAssetValueAmount: fund.price.toFixed(),
  netAssetValueDate: today(),
  fundIndicator: indicatorOf(fund),
});

/**
 * Only an absent field becomes an empty list, which search takes as no restriction. A null is
 * refused by the parse.
 */
const names = v.optional(v.array(v.string()), []);
/**
 * The amount is checked to be a decimal but stays a string, so it reaches the comparison with
 * fund.minimum without passing through a floating-point number.
 */
const limit = v.optional(v.pipe(v.string(), v.decimal()));
/**
 * Defaults run through the same steps as sent values, which is why the risk level defaults to the
 * string “6” and still comes out as the number 6. A level that isn’t numeric becomes NaN, and
 * since no comparison with NaN holds, no fund is found.
 */
const wish = v.object({
  searchByKeyword: v.optional(v.pipe(v.string(), v.trim(), v.toLowerCase()), ''),
  searchByFundAssetType: names,
  searchByCurrency: names,
  searchByRegion: names,
  searchBySector: names,
  searchByFundHouse: names,
  searchByDistributionType: names,
  searchByDistributionFrequency: names,
  searchByMorningStarRating: v.optional(v.array(v.number()), []),
  searchByFundCategory: v.optional(v.string()),
  searchByFundRiskLevel: v.optional(v.pipe(v.string(), v.transform(Number)), '6'),
  minimumESubscriptionAmount: limit,
  maximumESubscriptionAmount: limit,
  sortByCorvaleFundsFlag: v.optional(v.boolean(), false),
  sortMutualFundCriteria: v.optional(v.string(), 'ONEYEARRANGE'),
  sortByOrder: v.optional(v.picklist(['DSC', 'ASC']), 'ASC'),
  nextStartIndex: v.optional(v.string(), '0'),
});

/**
 * Turns the sign round so that an ascending sort puts the best return first: 8 percent gives -8
 * and 3 percent gives -3. A missing return counts as -100 and gives 100, which places the fund
 * last.
 */
const earned = (months: number) => (fund: Fund) => -Number(returnOver(fund, months) ?? -100);

/** The lowest comes first, unless the order is turned round. */
const orders: Readonly<Record<string, (fund: Fund) => number>> = {
  ONEYEARRANGE: earned(12),
  THREEYEARRANGE: earned(36),
  FIVEYEARRANGE: earned(60),
  // Not negated, unlike the ranges above: the lowest return over a year comes first, and funds
  // without one lead as -100.
  YIELD_RANGE: (fund) => Number(returnOver(fund, 12) ?? -100),
  RISKRATING: ({ risk }) => risk,
  SUB_SETTLE_DAYS: ({ settleDays }) => settleDays,
};

/**
 * A fund must pass every filter, while within one filter a single match is enough. The keyword may
 * occur anywhere in the name, code or ISIN, in upper or lower case. Both amount limits are held
 * against the fund’s minimum, so the upper one doesn’t look at its maximum.
 */
function search({ body }: ServiceCall) {
  const wanted = v.parse(wish, body);
  const { searchByDistributionType: types, searchByDistributionFrequency: paidOut } = wanted;
  const { searchByMorningStarRating: stars, searchByFundCategory: category } = wanted;
  const { minimumESubscriptionAmount: from, maximumESubscriptionAmount: upTo } = wanted;
  // A criterion that orders doesn’t know sorts by the return over one year.
  const place = orders[wanted.sortMutualFundCriteria] ?? earned(12);
  const direction = wanted.sortByOrder === 'DSC' ? -1 : 1;
  // Gives 1 or 0, and 0 for all funds when the flag is off. In the sort it is weighed before
  // direction is applied, so the favoured house stays in front in descending order too. Only ties
  // fall through to the chosen criterion.
  const isFavoured = ({ house }: Fund) => Number(wanted.sortByCorvaleFundsFlag && house === 'Corvale');
  const found = funds
    .filter(
      (fund) =>
        [fund.name, fund.code, fund.isin].some((text) =>
          text.toLowerCase().includes(wanted.searchByKeyword),
        ) &&
        Object.entries(facts).every(([name, fact]) => {
          const chosen = wanted[name as keyof typeof facts];
          return chosen.length === 0 || chosen.includes(fund[fact]);
        }) &&
        (types.length === 0 || types.includes(fund.distribution)) &&
        (paidOut.length === 0 || paidOut.some((frequency) => frequency === fund.pays)) &&
        (!category || fund.tags?.some((one) => one === category)) &&
        (stars.length === 0 || stars.includes(fund.stars)) &&
        fund.risk <= wanted.searchByFundRiskLevel &&
        (!from || fund.minimum.gte(from)) &&
        (!upTo || fund.minimum.lte(upTo)),
    )
    .toSorted((one, other) => isFavoured(other) - isFavoured(one) || direction * (place(one) - place(other)));
  // Paging needs nothing but the start index. The total is counted before paging, so it covers all
  // matches and not one page.
  const query = new URLSearchParams({ nextStartIndex: wanted.nextStartIndex });
  return { ...paged('funds', found.map(rowOf), query), total: found.length };
}

/** The best for the risk that suits these investors. */
function selection({ query, customer: { books } }: ServiceCall) {
  // Without a risk profile the rating counts as 0, so only funds with a risk of 0 or less could
  // pass. With a rating of 3, funds up to risk 3 do. Ranks are given after sorting, so the best
  // return over one year has rank 1.
  const { riskProfile } = books.relationship(query.get('relationshipId'));
  return {
    mutualFundList: funds
      .filter(({ tags, risk }) => tags?.includes('FOCUS') && risk <= (riskProfile?.rating ?? 0))
      .toSorted((one, other) => earned(12)(one) - earned(12)(other))
      .map((fund, place) => ({ ...rowOf(fund), fundRank: place + 1 })),
  };
}

function history({ query }: ServiceCall) {
  const fund = fundOf(query.get('fundCode'));
  const first = query.get('startDate') ?? '';
  // Counts full weeks since the start, between 0 and 600. The upper limit bounds the size of the
  // answer: an earlier start still gets its own value, but weekly values begin 600 weeks ago.
  const weeks = Math.min(600, Math.max(0, Math.floor(daysBetween(first, today()) / 7)));
  // Counts back from today so that the last day is today. A start 20 days ago gives 2 weeks and
  // three days: 14 days ago, 7 days ago and today.
  const weekly = Array.from({ length: weeks + 1 }, (_, week) => addDays(today(), -7 * (weeks - week)));
  // The gain of each period is counted from its very first day.
  const starts = [6, 12, 36, 60].map((months) => addMonths(today(), -months));
  // The start is added on its own because it seldom falls on a weekly day. Period starts before it
  // are left out, so the series never reaches back further than asked.
  const known = first ? [first, ...starts.filter((day) => day > first), ...weekly] : [today()];
  return {
    values: [...new Set(known)].sort().flatMap((date) => {
      // A day may occur twice, such as a start exactly 14 days ago, so the Set removes repeats
      // before sorting. Days for which the fund has no value are skipped, not filled in.
      const value = valueOn(fund, date)?.toFixed();
      return value ? { date, value } : [];
    }),
  };
}

/** The funds that the bank offers. */
export const fundSearch: Answers = {
  countries: {
    SG: {
      texts: {
        'mutual-fund-search': {
          'mutual-fund-search': {
            FundSearchLandingComponent: { Txt_SearchFunds_Results: 'recognised in Singapore' },
          },
        },
      },
    },
  },
  services: {
    'mutualFundSearch/fundSearch': search,
    'mutualFundSearch/fundSearchApplyFilter': criteria,
    'mutualFund/mutualFundListing': selection,
    'mutualFund/getMutualFundDetails': ({ query }) => describe(fundOf(query.get('fundCode'))),
    'mutualFund/getMutualFundPricingDetails': ({ query }) => priceOf(fundOf(query.get('fundCode'))),
    'mutualFund/retrieveCumulativeNetAssetValue': history,
  },
  documents: {
    '/fund-documents': (request) => {
      // This path takes the fund and the type of paper from the query, while the paths below are
      // fixed for each fund. Both end in paperOn, so a fact sheet reads the same either way.
      const { searchParams } = new URL(request.url);
      return paperOn(fundOf(searchParams.get('fundCode')), searchParams.get('type') ?? '');
    },
    ...Object.fromEntries(
      funds.flatMap((fund) => [
        [`/fund-documents/fact-sheet-${fund.code}.pdf`, () => paperOn(fund, 'FACTSHEET')],
        [`/fund-documents/prospectus-${fund.code}.pdf`, () => paperOn(fund, 'PROSPECTUS')],
      ]),
    ),
  },
};
