import { amount, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const portfolio = {
  /** "INCOME" or "GROWTH", in any case of letters; all else is both. */
  summary: { portfolioType: text, portfolioDescription: text },
  productListing: [
    {
      fundCode: text,
      fundName: text,
      fundCurrencyCode: text,
      /** Percent of the portfolio, and how much of it the fund has to be at least. */
      productAllocationPercentage: amount,
      minimumInvestmentPercentage: amount,
      /** What becomes of what it earns. "BOTH", in any case of letters: the customer chooses. */
      dividendMethod: text,
      /** Percent a year, over so many years. */
      rateOfReturn: amount,
      timeHorizon: loose,
    },
  ],
};

/** Mixes of funds that the bank recommends. */
export const portfoliobuy = {
  /** The mix that suits these investors. */
  'portfoliobuy/recommendedPortfolio': {
    uri: ['relationshipId'],
    reply: {
      ...portfolio,
      /** Of the investors whom it suits: from "2", the most careful, to "6". */
      portfolio: { customerInvestmentRating: loose },
    },
    /** There is none: for their rating, without knowledge of funds, or for as long as they can do without their money. */
    refuses: ['P2PCheckFailed', 'K&ECheckFailed', 'TenorCheckFailed'],
  },

  /** Mixes with less risk, the boldest first. */
  'portfoliobuy/alternateRecommendedPortfolio': {
    uri: ['relationshipId'],
    /** For the customers of digital wealth. */
    query: { krqIndicator: maybe(word('Y')) },
    reply: { alternatePortfolios: [{ ...portfolio, riskRating: loose }] },
  },

  /** What portfolios for investors of this rating have brought in a year, and by how many percent they swing. */
  'portfoliobuy/rateOfReturn': {
    query: { riskRating: text },
    reply: { rateOfReturn: amount, volatility: amount },
  },
} as const satisfies ServiceRows;
