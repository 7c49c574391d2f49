import type { Decimal } from '#base/money';
import { amount, anything, Field, flag, id, loose, maybe, text, word } from '../fields';
import { concentrations, listedFund, pricedOrder } from '../records/fund';
import type { ServiceRows } from '../rows';

/** For an amount at once, or for one each month. */
const orderType = word('BUY_AMOUNT', 'RSP_AMOUNT');

/** Held abroad, or at home: in one account for all investors, or in their own names. */
const fundIndicator = word('OFFSHORE', 'OMNIBUS', 'NON_OMNIBUS');

/** The customer's own offer, if he uses it for this order. */
const promotion = {
  promoStatusFlag: maybe(flag),
  promoChargePercentage: maybe(amount),
  promoCode: maybe(text),
};

/** The customer's offer for a portfolio. In digital wealth, null stands for none. */
const portfolioPromotion = {
  promoStatusFlag: maybe(new Field<boolean | null>()),
  promoChargePercentage: maybe(new Field<Decimal | number | null>()),
  promoCode: maybe(new Field<string | null>()),
};

const savingsPlan = {
  regularSavingsPlanAmount: maybe(amount),
  regularSavingsPlanSettlementAccountId: maybe(text),
  regularSavingsPlanCurrencyCode: maybe(text),
  regularSavingsPlanStartDate: maybe(text),
  /** Without one, until the customer cancels it. */
  regularSavingsPlanEndDate: maybe(text),
};

const references = { oneTimeOrderReferenceId: text, rspOrderReferenceId: text };

/** Which half of an order the bank has booked. */
const confirmed = { oneTimeOrderConfirmationFlag: loose, rspOrderConfirmationFlag: loose };

/** It doesn't suit these investors. */
const unsuited = ['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'TOO_RISKY'] as const;
/** A purchase doesn't suit them or the bank can't tell, their offer has ended, or the account has too little. */
const purchaseRefusals = [...unsuited, 'ZJQVErr', 'OFFER_OVER', 'accountsWithInsufficientFunds'] as const;

const confirmation = {
  controlFlowId: text,
  /** Gets the confirmation. Without one, the address that the bank has does. */
  emailAddress: maybe(text),
  /** What the phone has answered once the customer has read the documents there. */
  documentsRead: maybe(anything),
};

/** A sale or a switch that was reviewed. */
const order = { controlFlowId: text };
const placed = { orderReferenceId: text };

/** What is true of a sale and of a switch, before and after it is priced. */
const priced = {
  ...order,
  orderDate: text,
  /** A fund is dealt in later: until then the order waits. */
  orderApplicableInNextCycleFlag: loose,
};

/** Investment funds, and the orders for them. */
export const mutualFund = {
  // Who invests

  /**
   * With whom the customer can invest. There is an entry for each of their accounts that hold funds, and one without an
   * account for who has none.
   */
  'mutualFund/getRelationshipsAndAccounts': {
    reply: {
      mutualFundAccountRelationship: [
        {
          relationshipId: id,
          relationshipTitle: text,
          displayRelationshipNumber: text,
          relationshipType: word('SINGLE', 'JOINT_AND', 'JOINT__AND_OR'),
          /** Set where they invest across the border. */
          relationshipIndicator: loose,
          accountId: text,
          displayAccountNumber: text,
          /** For single orders, or for savings plans. */
          accountType: word('MF', 'RSP'),
          /** Of what kind the funds are that it holds, where the market tells them apart. */
          accountIndicator: fundIndicator,
        },
      ],
      /** Some were left out, as they belong to another company of the bank. */
      cLVRelationshipsSuppressedFlag: loose,
    },
  },

  /** Whether the bank knows enough of these people to let them invest. */
  'mutualFund/checkInvestmentEligibility': {
    query: { relationshipId: text, investmentProduct: word('MUTUAL_FUND') },
    reply: {
      riskProfileExistsFlag: loose,
      riskProfileValidFlag: loose,
      knowledgeAndExperienceExistsFlag: loose,
    },
  },

  /** Whether an account takes orders of this kind at present. */
  'mutualFund/inquiryMutualFundsEligibility': {
    query: { accountId: text, mutualFundOrderType: orderType },
    reply: { mutualFundOrderEligibleFlag: loose, code: text },
    /** "ZJQVErr": the customer hasn't let the bank see all that he owns. It can also be the code of a yes. */
    refuses: ['ZJQVErr', 'NO_ORDERS'],
  },

  // The funds

  /** All that the bank tells of one fund. */
  'mutualFund/getMutualFundDetails': {
    query: { fundCode: text, isinCode: maybe(text) },
    reply: {
      fundCode: text,
      isinCode: text,
      fundName: text,
      fundCurrencyCode: text,
      riskRating: loose,
      netAssetValueAmount: amount,
      /** Spelt so here. */
      netAssetvalueDate: text,
      initialMinimumSubscriptionAmount: amount,
      /** Orders that come later count for the next day. */
      customerCutOffTime: text,
      fundAssetsUnderManagement: amount,
      averageAnnualPerformancePercentage: amount,
      /** Since it was launched, where it is missing. */
      averageReturnDurationInYears: loose,
      /** The period is ready to be shown. */
      mutualFundReturns: [{ averageReturnPeriod: text, averageReturnAmount: amount }],
      riskExposure: { voltatilityValue: amount, voltatilityInYears: loose },
      assetClass: {
        assetClassName: text,
        inceptionDate: text,
        shareClassLaunchDate: text,
        shareClassCurrencyCode: text,
        fundBaseCurrencyCode: text,
        domicileCountryCode: text,
        dividendDistributionFrequency: text,
      },
      /** Kinds of investments, such as shares. */
      assetClassDetails: [{ assetClassName: text, assetValuePercentage: amount }],
      regionalExposure: [{ exposureRegion: text, exposureValueInPercentage: amount }],
      /** Of the region with the greatest part. */
      exposedValueInPercentage: amount,
      sectorList: [{ sectorCode: text, sectorValue: amount }],
      mutualFundHoldingsList: [
        {
          holdingsName: text,
          holdingsCurrencyCode: text,
          fundHoldingsAmount: amount,
          holdingsWeightage: amount,
        },
      ],
      feeDetails: [{ feeDescription: word('OneTimeFee', 'RSPFee', 'MFGSTFee'), feePercentage: amount }],
    },
    /** It is none that the bank recommends. */
    refuses: ['mutualFundsNotRecommended'],
  },

  /** What a fund costs, and how much of it can be bought. */
  'mutualFund/getMutualFundPricingDetails': {
    query: { fundCode: text, isinCode: maybe(text), accountId: maybe(text) },
    reply: {
      fundCode: text,
      isinCode: text,
      fundName: text,
      fundCurrencyCode: text,
      minimumSubscriptionAmount: amount,
      maximumSubscriptionAmount: amount,
      /** The least of a savings plan, each month. */
      regularSavingsPlanAmount: amount,
      netAssetValueAmount: amount,
      netAssetValueDate: text,
      fundIndicator,
    },
  },

  /** What one unit of a fund was worth. */
  'mutualFund/retrieveCumulativeNetAssetValue': {
    query: {
      fundCode: text,
      isinCode: maybe(text),
      currencyCode: maybe(text),
      startDate: text,
      endDate: text,
    },
    reply: { values: [{ date: text, value: amount }] },
  },

  /** The funds that the bank has selected for these investors, the best first. */
  'mutualFund/mutualFundListing': {
    query: { relationshipId: text },
    reply: { mutualFundList: [{ ...listedFund, fundRank: loose }] },
  },

  /** The funds that do best by one measure, or all classes of one of them. */
  'mutualFund/rankedFunds': {
    body: {
      rankingType: text,
      /** Of best sellers: since when they count. */
      searchByRange: maybe(text),
      sortByReturnType: maybe(text),
      shareClassFundsFlag: flag,
      fundCode: maybe(text),
    },
    reply: { funds: [listedFund] },
  },

  /** Funds to which the customer's offer draws his attention. */
  'mutualFund/landingOffers': { reply: { funds: [listedFund] } },

  // Buying them, at once or month by month

  /** The accounts that can pay for what this fund account buys, and get what it sells. */
  'mutualFund/getSettlementAccoutsList': {
    uri: ['accountId'],
    query: { fundCurrencyCode: maybe(text), mutualFundOrderType: maybe(orderType) },
    reply: {
      settlementAccount: [
        {
          accountId: text,
          /** Takes the place of `accountId` for portfolios. */
          settlementAccountId: text,
          displayAccountNumber: text,
          currencyCode: text,
          availableBalance: amount,
        },
      ],
    },
  },

  /** What the bank makes of an order for one fund. Changes nothing yet. */
  'mutualFund/orderPreprocess': {
    body: {
      relationshipId: text,
      fundCode: text,
      mutualFundAccountId: maybe(text),
      transactionAmount: maybe(amount),
      settlementAccountId: maybe(text),
      /** Of the account that pays. */
      currencyCode: maybe(text),
      regularSavingsPlanAccountId: maybe(text),
      ...savingsPlan,
      ...promotion,
    },
    reply: { ...pricedOrder, dividendInstruction: text, concentrationCheckResult: concentrations },
    refuses: [
      ...purchaseRefusals,
      /** No account of the customer can pay for it, or none in its currency. */
      'noSettlementAccountsAvailable',
      'ccymismatch',
    ],
  },

  /** Places the order that was reviewed. The bank may take only a half of it. */
  'mutualFund/orderConfirm': {
    body: confirmation,
    reply: {
      ...references,
      ...confirmed,
      /** "accountsWithInsufficientFunds" beside a yes: nothing was placed. */
      code: text,
    },
    refuses: purchaseRefusals,
  },

  /** What the bank makes of an order for a portfolio, each fund of which gets its share. Changes nothing yet. */
  'mutualFund/feeUpfront': {
    body: {
      relationshipId: text,
      /** One for what is bought at once, and one for the savings plan. */
      mutualFundPortfolioOrders: [
        {
          mutualFundOrderType: orderType,
          accountId: text,
          settlementAccountId: maybe(text),
          transactionAmount: maybe(amount),
          ...savingsPlan,
          productListing: [
            {
              fundCode: text,
              productAllocationPercentage: amount,
              /** "PAYOUT" or "REINVEST", where the fund can do both. */
              dividendInstruction: maybe(text),
            },
          ],
        },
      ],
      ...portfolioPromotion,
    },
    reply: {
      ...pricedOrder,
      portfolioDetails: [
        {
          mutualFundOrderDetails: [
            {
              fundCode: text,
              fundName: text,
              /** What the fund gets, at once and each month. */
              transactionAmount: amount,
              regularSavingsPlanAmount: amount,
              unitCount: amount,
              dividendInstruction: text,
              ...concentrations,
            },
          ],
        },
      ],
    },
    refuses: purchaseRefusals,
  },

  /** Places the order for a portfolio. The bank may take only a half of it. */
  'mutualFund/portfolioOrderConfirm': {
    body: confirmation,
    reply: {
      /** An entry for each fund, which it doesn't name. */
      mutualFundPortfolioOrderList: [references],
      mutualFundPortfolioOrderStatus: confirmed,
    },
    /** Nothing of it was booked. */
    refuses: ['mutualFundOrderFailed'],
  },

  /** The savings plans that buy for this account. */
  'mutualFund/getRegularSavingsPlans': {
    query: { accountId: text },
    reply: {
      plans: [
        {
          rspReferenceNumber: id,
          fundName: text,
          currencyCode: text,
          rspAmount: amount,
          rspNextDebitDate: text,
          /** The market has a day that stands for none. */
          rspEndDate: text,
          settlementAccountId: text,
        },
      ],
    },
  },

  /** Changes when a plan buys next, or until when. Without its next day, it buys when it would have. */
  'mutualFund/updateRegularSavingsPlan': {
    body: { rspReferenceNumber: text, rspNextDebitDate: maybe(text), rspEndDate: maybe(text) },
    refuses: purchaseRefusals,
  },
  /** The plan buys no more. */
  'mutualFund/cancelRegularSavingsPlan': { body: { rspReferenceNumber: text } },

  /** What the customer has ordered with a fund account, the latest first. */
  'mutualFund/listOfOrders': {
    body: {
      nextStartIndex: maybe(text),
      numberOfRecords: loose,
      sortByOrder: word('DSC', 'ASC'),
      sortMutualFundOrdersCriteria: text,
      searchByAssetType: maybe(text),
      searchByMutualFundAccountId: text,
      searchByTransactionGroup: maybe(word('BUY', 'SELL')),
      searchByOrderStartDate: maybe(text),
      searchByOrderEndDate: maybe(text),
      /** Monthly orders are savings plans. */
      searchByOneTimeOrMonthly: word('ONE_TIME', 'MONTHLY'),
    },
    reply: {
      nextStartIndex: text,
      orderDetails: [
        {
          orderReferenceNumber: text,
          transactionGroup: word('BUY', 'SELL'),
          /** "PENDING": it waits for the fund's next dealing day. "ACTIVE": a savings plan that goes on. */
          orderStatus: word('PENDING', 'EXECUTED', 'CANCELLED', 'ACTIVE'),
          /** Of a savings plan, when it buys next. */
          orderDate: text,
          fundCode: text,
          fundName: text,
          fundCurrencyCode: text,
          transactionAmount: amount,
          unitCount: amount,
          feeAmount: amount,
          settlementAccountId: text,
        },
      ],
    },
  },

  // Opening the accounts that hold them

  /** The accounts that can be linked with a new fund account. */
  'mutualFund/mutualFundAccountOpenEligibility': {
    query: { relationshipId: text },
    reply: {
      accounts: [
        {
          accountId: id,
          displayAccountNumber: text,
          currencyCode: text,
          availableBalance: amount,
          /** "UMBRELLA_ACCOUNT": it holds several currencies. */
          accountType: text,
          /** "HYSA": savings at a high rate. */
          productCode: text,
        },
      ],
    },
  },

  /** Opens the accounts that hold these people's funds, and links those that pay. */
  'mutualFund/mutualFundAccountOpen': {
    body: {
      relationshipId: text,
      mutualFundAccountType: word('MUTUAL_FUND', 'REGULAR_SAVINGS_PLAN', 'MF_AND_RSP'),
      /** Those that pay for funds, one in the market's own currency among them. */
      account: [{ accountId: text }],
      consentGivenFlag: maybe(flag),
      /** For funds of this kind. */
      accountIndicator: maybe(fundIndicator),
    },
    reply: { accountId: text, displayAccountNumber: text },
  },

  /**
   * Whether these people have agreed to what opening a fund account takes. Without a relationship: whether the outside
   * wealth platform may know who the customer is.
   */
  'mutualFund/customerAgreementAccountOpening': {
    query: { relationshipId: maybe(text) },
    reply: { consentGivenFlag: loose },
  },

  // What customers hold, and how they part with it

  /** What the customer holds of which fund, and how much of it he can sell. */
  'mutualFund/getFundHoldings': {
    reply: {
      holdings: [
        {
          /** Of the fund account that holds it. */
          mfAccountId: id,
          displayAccountNumber: text,
          fundCode: id,
          fundName: text,
          fundAssetTypeCode: text,
          currencyCode: text,
          productRiskLevel: loose,
          /** Without those that wait to be sold. */
          unitHeld: amount,
          minimumUnitsForRedemption: amount,
          /** Of one unit. */
          latestPrice: amount,
          /** By which an amount of money becomes units of a money-market fund. */
          netAssetValueAmount: amount,
          netAssetValueDate: text,
          customerCutOffTime: text,
          /** Up to so much of a money-market fund is paid out on the day of the sale. */
          redemptionThresholdAmount: amount,
        },
      ],
    },
  },

  /** What the bank makes of a sale. Changes nothing yet. */
  'mutualFund/sellPreprocess': {
    body: { mfAccountId: text, fundCode: text, settlementAccountId: text, unitsToRedeem: amount },
    reply: {
      ...priced,
      /** It leaves too little behind what the bank has lent against the account. */
      marginErosionAlertFlag: loose,
      /** In the currency of the account that gets it. */
      totalCreditAmount: amount,
    },
  },
  /** Sells what was reviewed. */
  'mutualFund/sellConfirm': { body: order, reply: placed },

  /** The funds that can take the place of one, of one kind after the other. */
  'mutualFund/getSwitchInFunds': {
    query: { fundCode: text },
    reply: {
      funds: [
        {
          fundCode: id,
          fundName: text,
          /** Ready to be shown. */
          fundAssetTypeName: text,
          currencyCode: text,
          productRiskLevel: loose,
          latestPrice: amount,
        },
      ],
    },
  },

  /** What the bank makes of a switch into another fund. Changes nothing yet. */
  'mutualFund/switchPreprocess': {
    body: { mfAccountId: text, fundCode: text, switchInFundCode: text, unitsToSwitch: amount },
    /** At today's prices. */
    reply: { ...priced, switchInUnits: amount },
    refuses: unsuited,
  },
  /** Switches what was reviewed. */
  'mutualFund/switchConfirm': {
    body: order,
    reply: placed,
    refuses: unsuited,
  },

  // Messages

  /** The bank sends an e-mail: it fills its template of this code in with the notes. */
  'mutualFund/notifyAlert': {
    body: {
      messageCode: text,
      notes: [{ name: text, value: text }],
      eAlertLanguageCode: word('ENGLISH', 'TRADITIONAL_CHINESE'),
      /** Without one, the message goes to the address that the bank has. */
      emailAddress: maybe(text),
      customerReferenceId: text,
      relationshipPricingGroup: text,
    },
  },
} as const satisfies ServiceRows;
