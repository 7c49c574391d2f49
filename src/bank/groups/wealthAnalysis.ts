import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** What investments have brought over some time. */
const gains = {
  startDate: text,
  totalGainLossAmount: amount,
  /** Nothing is held any more, or the bank can't price it: only what was sold counts. */
  disableComponentsFlag: loose,
  /** On what is still held, and on what was sold. */
  unrealizedGainLossAmount: amount,
  realizedGainLossAmount: amount,
};

const gainlossSummary = { sinceInceptionGL: gains, last12MonthsGL: gains };

/** In percent, the earliest first: a value for each period, at the same place. */
const series = { timePeriod: [loose], value: [loose] };

/** All that a customer has, and how it has done. All amounts are in the market's own currency. */
export const wealthAnalysis = {
  /** How much the customer has had, over several periods. */
  'wealthAnalysis/totalAssetsTrending': {
    reply: {
      /** The shortest period first, and none that tells no more than the one before. The last point of each is today's. */
      retrievedTotalAssetDetails: [
        {
          timePeriod: word('7D', '1M', 'YTD', '6M', '1Y'),
          totalAssetDetails: [{ date: text, investmentAmount: amount, depositAmount: amount }],
        },
      ],
    },
  },

  /** What the investments have brought, of all relationships together and of each. */
  'wealthAnalysis/totalInvestmentGainLoss': {
    reply: {
      gainlossSummary,
      relationshipList: [
        {
          relationshipId: id,
          relationshipTitle: text,
          marketValueAmount: amount,
          /** All that was put in, less what was taken out. */
          investedAmount: amount,
          gainlossSummary,
        },
      ],
    },
  },

  /**
   * What investments have returned, where each amount counts for as long as it was invested. Who has never invested is
   * not among them.
   */
  'wealthAnalysis/moneyWeightedReturns': {
    body: { relationshipList: [{ relationshipId: text }] },
    reply: {
      relationshipList: [
        {
          relationshipId: id,
          relationshipTitle: text,
          /** In percent. */
          moneyWeightedReturn: amount,
          moneyWeightedReturnStartDate: text,
          moneyWeightedReturnEndDate: text,
        },
      ],
    },
  },

  /** Where the money is invested: of one relationship, or of all. */
  'wealthAnalysis/customersPortfolio': {
    query: { breakDownType: word('ASSET_CLASS', 'CURRENCY', 'REGION'), relationshipId: maybe(text) },
    reply: {
      processDate: text,
      /** Missing where nothing is invested. The market's texts have a name for each code. */
      protfoiloList: [{ assetClassCode: text, assetClassPercent: amount }],
    },
  },

  /** Money that isn't invested. */
  'wealthAnalysis/deposits': {
    reply: {
      totalAmount: amount,
      currencyList: [{ currencyCode: text, percentage: number }],
      /** At the end of each month, and today. */
      historicalBalances: [{ date: text, amount }],
      /** The balances of each kind of accounts that the customer has, such as "SAVINGS". */
      depositProducts: [{ productType: text, historicalBalances: [{ date: text, amount }] }],
    },
  },

  /** What there is to read on the markets, the latest first. */
  'wealthAnalysis/insightsAndResearch': {
    reply: {
      contentList: [{ contentId: id, title: text, summary: text, text, photoImageUrl: text }],
    },
  },

  /** The mixes of funds that suit investors with this rating and with others, and money that only earns interest. */
  'wealthAnalysis/modelPortfolio': {
    query: { riskRating: text },
    reply: {
      riskRating: [
        {
          /** "P" and the rating, or "MPCash". */
          key: id,
          name: text,
          protfoiloList: [{ assetClassCode: text, assetClassPercent: amount }],
          /** The funds that it is made of. */
          fundList: [{ fundName: text, fundPercent: amount }],
          /** By years, such as "2025". */
          historicalYearlyReturns: series,
          /** By so many years, such as "5". */
          annualizedReturn: series,
          volatility: series,
          sharpeRatio: series,
        },
      ],
    },
  },

  /** How much the customer has settled of what everybody should. */
  'wealthAnalysis/financialReadiness': {
    reply: {
      /** 0: he hasn't begun. */
      percentageCompleted: number,
      /** So many are left to the next level. Missing where there is none. */
      nextLevelChallengesCount: number,
      nextLevelName: text,
    },
  },
} as const satisfies ServiceRows;
