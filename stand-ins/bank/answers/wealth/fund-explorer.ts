/*
 * Lets customers look around among the bank's funds, by ranked lists and by a short list of funds
 * that go with an offer. A ranking turns each fund into a number, sorts by it and shows the first
 * ones as rows. The offers are matched to funds by currency alone. Both lists only read the shared
 * funds, and what differs by market lies in the rules and ways at the end.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { fundOffersFor } from '#stand-ins/bank/books/fund-offers';
import {
  classesOf,
  type Fund,
  fundOf,
  funds,
  isMoneyMarket,
  returnOver,
  returnThisYear,
} from '#stand-ins/bank/books/funds';
import { rowOf } from '#stand-ins/bank/fund-rows';
import { publicPage } from '#stand-ins/bank/http';

/**
 * The keys are the periods that a call may name, and the values their length in months for
 * returnOver. A new period needs only an entry here, as the type and the check of the call are
 * built from it.
 */
const months = { '1M': 1, '6M': 6, '1Y': 12, '2Y': 24, '3Y': 36, '5Y': 60, '10Y': 120 } as const;
/**
 * The year to date has no fixed number of months, so it stands outside the table.
 */
type Period = keyof typeof months | 'YTD';

/**
 * A fund without a return for the period counts as if it had lost all, which is -100 percent.
 */
const earned = (fund: Fund, period: Period) =>
  Number((period === 'YTD' ? returnThisYear(fund) : returnOver(fund, months[period])) ?? -100);

/** The lowest comes first. */
const places = {
  // Turned negative, so that the largest fund gets the lowest number and comes first.
  ONBESTSELL: ({ size }: Fund) => -size,
  TOPPERFORM: (fund: Fund, period: Period) => -earned(fund, period),
  // Not turned: the fund that swings least comes first.
  LOWVOLATILITY: ({ swing }: Fund) => swing,
  // Return for each point of swing: 12 percent with a swing of 6 gives -2, and 8 percent with a
  // swing of 2 gives -4, so the second fund comes first.
  RISKADJUSTED: (fund: Fund, period: Period) => -earned(fund, period) / fund.swing,
  TOPYIELD: (fund: Fund, period: Period) => -earned(fund, period),
};

/**
 * The names of the rankings come from the table above, so the check and the sorting can't drift
 * apart. Where no period is named, one year counts.
 */
const wish = v.object({
  rankingType: v.picklist(Object.keys(places) as (keyof typeof places)[]),
  sortByReturnType: v.optional(
    v.picklist(['YTD', ...(Object.keys(months) as (keyof typeof months)[])]),
    '1Y',
  ),
  searchByRange: v.optional(v.picklist(['1M'])),
  shareClassFundsFlag: v.boolean(),
  fundCode: v.optional(v.string()),
});

/** The first ten, or all classes of one of them. The money market has lists of its own. */
function rank({ body }: ServiceCall) {
  const { rankingType, sortByReturnType, shareClassFundsFlag, fundCode } = v.parse(wish, body);
  // Ranking and period play no part here, and the list isn't cut to ten.
  if (shareClassFundsFlag) return { funds: classesOf(fundOf(fundCode)).map(rowOf) };
  const place = places[rankingType];
  // TOPYIELD sorts like TOPPERFORM, but among funds with distribution INC only. The filter makes a
  // new array and toSorted another, so the shared list keeps its order. Funds with equal numbers
  // stay in the order of that list.
  const found = funds
    .filter((fund) => !isMoneyMarket(fund) && (rankingType !== 'TOPYIELD' || fund.distribution === 'INC'))
    .toSorted((one, other) => place(one, sortByReturnType) - place(other, sortByReturnType));
  return { funds: found.slice(0, 10).map(rowOf) };
}

/** Those to which the bank calls attention, where the customer can buy them for less. */
const offered = ({ customer }: ServiceCall) => {
  // Without an open offer this set is empty, and so is the answer.
  const currencies = new Set(fundOffersFor(customer.books).map(({ currency }) => currency));
  return {
    funds: funds
      .filter(({ tags, currency }) => tags?.includes('FOCUS') && currencies.has(currency))
      .slice(0, 3)
      .map(rowOf),
  };
};

/** Customers look around among the bank's funds. */
export const fundExplorer: Answers = {
  rules: {
    featureRules: {
      isMFLandingOfferCarousel: true,
      isZoverErrorGracefulDegradation: true,
      isMultiCurrencyPromoDIYEnabled: true,
      isMultiCurPromoPortfolioEnabled: true,
      eMF2FundFilterDollarOne: true,
      eMF2FundFilterESG: true,
      eMF2FundFilterFocusFund: true,
      eMF2FundFilterDollarOneForGBA: true,
      eMF2FundFilterESGForGBA: true,
      eMF2FundFilterFocusFundForGBA: true,
    },
    lumora: { functionsEligible: { mutualFundLumoraRule: { showRelationshipScreenDisclaimer: true } } },
  },
  markets: {
    HK: {
      featureRules: {
        eMF2DisclaimerPage: true,
        eMF2LumoraMutualFundBuy: true,
        eMF2FundFilterDollarOneForGBA: false,
      },
    },
    SG: { featureRules: { eMF2RankedFundsFlow: true } },
    TH: {
      featureRules: { isSGMFV2Enabled: true },
      lumora: { functionsEligible: { mutualFundLumoraRule: { showfundDetailsfooterButton: false } } },
    },
    AE: { lumora: { functionsEligible: { mutualFundLumoraRule: { disabledReviewAndConfirm: true } } } },
  },
  ways: [
    {
      group: 'Wealth',
      label: 'Discover funds',
      key: 'LVQ_EMF2_LANDING_100',
      shows: 'Discover funds',
      markets: ['RU', 'SG'],
    },
    {
      group: 'Wealth',
      label: 'Discover funds',
      key: 'LVQ_EMF2_LANDING_100',
      shows: 'Before you look around',
      leave: ['Not now', 'Back'],
      markets: ['HK'],
    },
    {
      group: 'Wealth',
      label: 'Buy more of a fund that you hold',
      key: 'LVQ_EMF2_LANDING_100',
      params: { HOLDINGS_ENTRANCE: 'BUY', fundCode: 'GLEQ' },
      shows: 'Buy a fund',
      markets: ['SG'],
    },
    { group: 'Wealth', label: 'All funds', key: 'LUMORA_FUNDEXPLORER', shows: 'All funds' },
    {
      group: 'Wealth',
      label: 'A fund that you hold',
      key: 'LUMORA_FUNDDETAIL',
      params: { fundCode: 'GLEQ', isinCode: 'LU0721500017' },
      shows: 'Global Equity Fund',
    },
  ],
  services: {
    'mutualFund/rankedFunds': rank,
    'mutualFund/landingOffers': offered,
  },
  documents: {
    '/public/funds/advanced-search': publicPage(
      'Fund research',
      'Here you can search all funds of the market by more than fifty criteria.',
    ),
  },
};
