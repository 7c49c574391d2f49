/*
 * Serves model portfolios: the one recommended to a customer, the calmer ones beside it, and the
 * average figures for a given risk rating. The recommendation is worked out anew on each call from
 * the customer, one of his relationships and the price level of the market, and the calmer
 * portfolios are derived from it. Returns are taken over one horizon that the funds of a portfolio
 * share, which keeps them comparable.
 */
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { returnOver, volatilityOf } from '#stand-ins/bank/books/funds';
import {
  averageOf,
  calmerThan,
  type Portfolio,
  portfolios,
  recommendTo,
} from '#stand-ins/bank/books/portfolios';
import { publicPage } from '#stand-ins/bank/http';
import { openedBy } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

/** Years for which each of the funds has a past. */
const horizonOf = (parts: Portfolio['parts']): number =>
  [5, 3, 1].find((years) => parts.every(({ fund }) => returnOver(fund, 12 * years))) ?? 1;

const portfolioView = ({ type, name, parts }: Portfolio) => {
  // One horizon holds for the whole portfolio: if a single fund has no return over 60 months but
  // all have one over 36, each row shows 3 years. Where not even one year is covered by all, 1 is
  // still used.
  const years = horizonOf(parts);
  return {
    summary: { portfolioType: type, portfolioDescription: name },
    productListing: parts.map(({ fund, percent }) => ({
      fundCode: fund.code,
      fundName: fund.name,
      fundCurrencyCode: fund.currency,
      productAllocationPercentage: percent,
      dividendMethod: fund.distribution === 'INC' ? 'Both' : 'Reinvest',
      rateOfReturn: returnOver(fund, 12 * years),
      timeHorizon: years,
    })),
  };
};

function rateOfReturn({ query }: ServiceCall) {
  // A missing riskRating becomes 0 through Number(null), and a text that is no number becomes NaN,
  // which equals nothing. Without a match the answer is an empty object, not a refusal.
  const portfolio = portfolios.find(({ risk }) => risk === Number(query.get('riskRating')));
  if (!portfolio) return {};
  const { parts } = portfolio;
  // The horizon is in years and returnOver counts in months, so 3 years become 36.
  const months = 12 * horizonOf(parts);
  return {
    rateOfReturn: averageOf(parts, (fund) => returnOver(fund, months)).toFixed(2),
    volatility: averageOf(parts, volatilityOf).toFixed(2),
  };
}

/**
 * The first part of the address names the relationship. Both services for recommendations start
 * here, so the alternatives belong to the same portfolio that the customer is shown as his own.
 */
const recommended = ({ customer, market, uri: [relationshipId] }: ServiceCall): Portfolio =>
  recommendTo(customer, customer.books.relationship(relationshipId), market.priceLevel);

/** Whoever has seen his own can look at those with less risk, too. */
const inVisit = openedBy('authentication/mutualFundPortfolio');

function recommendedPortfolio(call: ServiceCall) {
  const own = recommended(call);
  const rating = call.query.get('riskRating');
  // A rating is looked up only among the portfolios calmer than his own, so asking for one with
  // more risk is refused. Without a rating, or with an empty one, he gets his own.
  const found = rating ? calmerThan(own).find(({ risk }) => risk === Number(rating)) : own;
  if (!found) throw new Refusal('P2PCheckFailed', 'There is no such portfolio for you.');
  // The rating sent along stays that of his own recommendation, even while a calmer portfolio is
  // shown.
  return { ...portfolioView(found), portfolio: { customerInvestmentRating: own.risk } };
}

/** Investors are recommended a mix of funds. */
export const modelPortfolios: Answers = {
  ways: [
    { group: 'Wealth', label: 'Model portfolios', key: 'PORTFOLIOBUY', shows: 'Model portfolios' },
    {
      group: 'Wealth',
      label: 'A portfolio for you',
      key: 'KRQ-MUTUAL-FUND-PORTFOLIO-INTRO',
      shows: 'Recommended for you',
      customer: 'demo-wealth',
    },
    {
      group: 'Wealth',
      label: 'Your portfolio in short',
      key: 'LUMORA_MUTUALFUNDPORTFOLIO',
      shows: 'Who invests?',
      customer: 'demo-wealth',
    },
  ],
  services: {
    'portfoliobuy/recommendedPortfolio': inVisit(recommendedPortfolio),
    'portfoliobuy/alternateRecommendedPortfolio': (call) => ({
      alternatePortfolios: calmerThan(recommended(call)).map(({ risk: riskRating }) => ({ riskRating })),
    }),
    'portfoliobuy/rateOfReturn': rateOfReturn,
  },
  documents: {
    '/public/portfolios/video': publicPage(
      'What is a model portfolio?',
      'Here a video shows how a few funds make a portfolio.',
    ),
  },
};
