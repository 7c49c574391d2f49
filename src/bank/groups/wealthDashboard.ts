import { amount, flag, id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** In the market's own currency. */
const worth = {
  investmentAmount: amount,
  /** How much that is above what was paid for it. */
  unrealizedGainLossAmount: amount,
};

/** In percent, the largest first. */
const shares = [{ name: text, percentage: number }];

/** What investors see of all that they have with the bank. */
export const wealthDashboard = {
  /** How much risk suits the customer, in what he holds alone or with the same people. */
  'wealthDashboard/investmentProfileSummaryForIRP': {
    reply: {
      riskProfileList: [
        {
          relationshipId: id,
          /** From 1, the most careful, to 6. */
          riskRating: loose,
          riskExpiryDate: text,
        },
      ],
    },
  },

  /** What one relationship has invested. A kind of which it has none is missing. */
  'wealthDashboard/investmentOverview': {
    query: { mutualFundRelationshipId: maybe(text) },
    reply: { ...worth, moneyMarketFund: worth, mutualFund: worth, securities: worth },
  },

  /** Of what a relationship's investments are made up. */
  'wealthDashboard/assetAllocation': {
    query: {
      mutualFundRelationshipId: maybe(text),
      assetType: word('ALL', 'MONEY_MARKET_FUND', 'MUTUAL_FUND'),
    },
    reply: { investmentAllocationDetails: shares },
  },

  /** What a relationship's funds hold, taken together. */
  'wealthDashboard/mfExposure': {
    uri: ['relationshipId'],
    query: {
      breakDownType: word('RISK', 'SECTOR', 'REGIONAL'),
      assetType: word('ALL', 'MONEY_MARKET_FUND', 'MUTUAL_FUND'),
    },
    reply: { exposureDetails: shares },
  },

  /** What a relationship holds of this kind; or all but shares. */
  'wealthDashboard/currentHoldings': {
    query: {
      mutualFundRelationshipId: maybe(text),
      assetType: word('ALL', 'MONEY_MARKET_FUND', 'MUTUAL_FUND'),
    },
    reply: {
      holdingsDetails: [
        {
          fundCode: id,
          isinCode: text,
          fundName: text,
          riskRating: loose,
          /** Missing, the kind that was asked for says it. Of all funds, those are that stand in the list of their own. */
          isMoneyMarket: loose,
          /** "Y": on promotion. Some segments may buy no others. */
          promotionalFundIndicator: text,
          /** Where it lies. */
          accountId: text,
          displayAccountNumber: text,
          units: amount,
          /** The fund's, as of all amounts but the local one. */
          productCurrencyCode: text,
          marketValue: amount,
          localCurrencyMarketValue: amount,
          unrealizedGainLossAmount: amount,
        },
      ],
      /** Savings plans. */
      monthlyDetails: [
        {
          reference: id,
          fundName: text,
          productCurrencyCode: text,
          regularSavingsPlanAmount: amount,
          nextDebitDate: text,
        },
      ],
      /** Bonds and certificates of deposit. */
      bondDetails: [
        {
          securityCode: id,
          securityName: text,
          isCertificate: loose,
          accountId: text,
          productCurrencyCode: text,
          marketValue: amount,
        },
      ],
    },
  },

  /** What the customer saves for. */
  'wealthDashboard/kindaraTargets': {
    reply: {
      contentListDetails: [
        {
          targetId: number,
          targetType: text,
          /** As he has called it. */
          targetName: text,
          totalFundedAmount: amount,
          /** What should be there by now. */
          expectedlFundedAmount: amount,
          targetAmount: amount,
          targetDate: text,
          imageUrl: text,
          fundingStatus: word(
            'ON TRACK',
            'MILESTONE',
            'TARGET FUNDED',
            '100% FUNDED',
            'COMPLETE',
            'BEHIND',
            'UNFUNDED',
          ),
        },
      ],
    },
  },

  /** The target to which the bank calls attention, if any. */
  'wealthDashboard/kindaraNotifications': {
    /** Such as "zh-HK", for readers of Chinese only. */
    query: { Locale: maybe(text) },
    reply: { targetId: number },
  },

  /** How much the customer has settled of what everybody should, in percent. */
  'wealthDashboard/financialReadiness': { reply: { percentageCompleted: number } },

  /** What he might like to read who lacks a product. */
  'wealthDashboard/newsAndInsights': {
    query: {
      userContext: word(
        'MMF_Product_Dashboard_NoAccount',
        'MMF_Product_Dashboard_NoHoldings',
        'MF_Product_Dashboard_NoAccount',
        'MF_Product_Dashboard_NoHoldings',
      ),
    },
    reply: {
      contentList: [{ contentId: id, title: text, summary: text, photoImageUrl: text, favouriteFlag: loose }],
    },
  },
  /** Marks an article as one of the customer's favourites, or takes the mark away. */
  'wealthDashboard/markArticle': { body: { contentId: text, favouriteFlag: flag } },

  /** From now on the outside wealth platform may know who the customer is. */
  'wealthDashboard/updatePersonalisedContentConsent': { body: { consentGivenFlag: flag } },
} as const satisfies ServiceRows;
