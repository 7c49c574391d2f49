import { amount, id, loose, looseId, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Mixes of funds that the bank recommends. */
export const portfoliobuy = {
  /** The mix that suits these investors, or one with less risk. */
  'portfoliobuy/recommendedPortfolio': {
    uri: ['relationshipId'],
    /** Of the one with less risk. */
    query: { riskRating: maybe(text) },
    reply: {
      /** "INCOME" or "GROWTH", in any case of letters; all else is both. */
      summary: { portfolioType: text, portfolioDescription: text },
      productListing: [
        {
          fundCode: id,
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
      /** Of these investors: from "2", the most careful, to "6". */
      portfolio: { customerInvestmentRating: loose },
    },
    /** There is none: for their rating, without knowledge of funds, or for as long as they can do without their money. */
    refuses: ['P2PCheckFailed', 'K&ECheckFailed', 'TenorCheckFailed'],
  },

  /** Which mixes there are with less risk, the boldest first: by the ratings of the investors whom they suit. */
  'portfoliobuy/alternateRecommendedPortfolio': {
    uri: ['relationshipId'],
    /** For the customers of digital wealth. */
    query: { krqIndicator: maybe(word('Y')) },
    reply: { alternatePortfolios: [{ riskRating: looseId }] },
  },

  /** What portfolios for investors of this rating have brought in a year, and by how many percent they swing. */
  'portfoliobuy/rateOfReturn': {
    query: { riskRating: text },
    reply: { rateOfReturn: amount, volatility: amount },
  },
} as const satisfies ServiceRows;
