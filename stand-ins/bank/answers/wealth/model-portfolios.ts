import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { ModelPortfolio, PortfolioFund } from '#domains/wealth/model-portfolios/records';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { decimalText, sum } from '#stand-ins/bank/books/amounts';
import { returnOver, volatilityOf } from '#stand-ins/bank/books/funds';
import { calmerThan, type Portfolio, recommendTo } from '#stand-ins/bank/books/portfolios';
import { publicPage } from '#stand-ins/bank/http';
import { protect } from '#stand-ins/bank/proofs';

const fundView = ({ fund, percent }: Portfolio['parts'][number]): PortfolioFund => ({
  fundCode: fund.code,
  fundName: fund.name,
  fundCurrencyCode: fund.currency,
  riskRating: String(fund.risk),
  minimumSubscriptionAmount: decimalText(fund.minimum, fund.currency) as Decimal,
  regularSavingsPlanAmount: decimalText(fund.monthlyMinimum, fund.currency) as Decimal,
  mutualFundReturns: [12, 36, 60].flatMap((averageReturnPeriod) => {
    const averageReturnAmount = returnOver(fund, averageReturnPeriod);
    return averageReturnAmount ? { averageReturnPeriod, averageReturnAmount } : [];
  }),
  productAllocationPercentage: percent,
});

const portfolioView = ({ risk, type, name, parts }: Portfolio): ModelPortfolio => ({
  riskRating: String(risk),
  summary: {
    portfolioType: type,
    portfolioDescription: name,
    volatility: sum(parts.map(({ fund, percent }) => new Big(volatilityOf(fund)).times(percent)))
      .div(100)
      .toFixed(2),
  },
  productListing: parts.map(fundView),
});

const recommended = ({ customer, market, uri: [relationshipId] }: ServiceCall): Portfolio =>
  recommendTo(customer, customer.books.relationship(relationshipId), market.priceLevel);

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
    'portfoliobuy/recommendedPortfolio': protect('authentication/mutualFundPortfolio', (call: ServiceCall) =>
      portfolioView(recommended(call)),
    ),
    'portfoliobuy/alternateRecommendedPortfolio': (call) => ({
      alternatePortfolios: calmerThan(recommended(call)).map(portfolioView),
    }),
  },
  documents: {
    '/public/portfolios/video': publicPage(
      'What is a model portfolio?',
      'Here a video shows how a few funds make a portfolio.',
    ),
  },
};
