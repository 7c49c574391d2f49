import { amount, flag, id, maybe, number, text, word } from '../fields';
import { bondRecord, reviewedBondOrder } from '../records/bond';
import type { ServiceRows } from '../rows';

const relationship = {
  relationshipId: id,
  relationshipTitle: text,
  displayRelationshipNumber: text,
  /** Not empty: they invest across the border. */
  relationshipIndicator: text,
  investmentAccount: [{ investmentAccountId: text, displayInvestmentAccountNumber: text }],
  /** They can't order before they have renewed it. */
  isUpdateRiskProfileRequired: flag,
  isUpdateKneRequired: flag,
  /** Why they can't: a text of the bank's, or one of these words for it. */
  errorMessage: word('NO_RISK_PROFILE', 'RISK_PROFILE_EXPIRED'),
  /** Of those who have a valid profile. */
  riskRating: text,
};

/** What an order is about, new or changed. */
const order = {
  /** "GTD": until `expiryGoodTillDate`. */
  orderDuration: word('DAY', 'GTD'),
  expiryGoodTillDate: text,
  nightOrderFlag: flag,
  specialTransactionTypes: maybe([text]),
  /** What the customer knows of this order already, and wants all the same. */
  warningDetails: maybe([{ code: text }]),
};

/** Why the bank takes an order from nobody, or not from this customer. */
const refusals = [
  ...['1181', '1182', '4064', '4105', '4113', '4136', '4205', '4207', '7081'],
  ...['BLACKOUT', 'NO_PRICE', 'TENURE', 'NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'INSUFFICIENT_FUNDS'],
  'NOT_HELD',
] as const;

const orderStatus = word(
  ...(['NEW', 'PROCESSING', 'PENDING_MODIFICATION', 'EXECUTED', 'CANCELLED', 'EXPIRED'] as const),
);

/** Documents by their kinds, of which the app has the titles. */
const documents = [{ documentTypeKey: id, documentURL: text }];

const codedValue = word('SPECIAL_CUTOFF', 'MESSAGE_COND', 'CU_EDIT_SPREAD', 'LARGE_AMOUNT_LIMIT');

const ofWatchlist = { securityCode: text, securityType: text, watchListName: text };

/** An account that holds bonds. */
const bondsAccount = [
  {
    /** Masked. */
    accountNumber: text,
    /** By which the bank's services know it. */
    encryptedAccountNumber: text,
  },
];

/** What the customer can change of an order that his adviser has suggested. */
const terms = { orderQuantity: amount, orderPriceAmount: amount, expiryGoodTillDate: text };

const { controlFlowId, warningDetails: _, ...reviewed } = reviewedBondOrder;

/** All orders of one talk go by its reference; one of them by a bar and the order's id behind that. */
const chosen = { transactionReferenceId: text };

/** Why the bank doesn't take such an order. */
const adviceRefusals = [
  'ALREADY_DECIDED',
  ...['1182', '4064', '4136', '4205', '4207', '7081', 'BLACKOUT', 'NO_PRICE', 'TENURE'],
  ...['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'INSUFFICIENT_FUNDS', 'OVER_LIMIT', 'NOT_HELD'],
] as const;

/** Bonds, and the orders for them. */
export const ebonds = {
  // Who can deal in them

  /** With whom the customer invests, and whether they can. */
  'ebonds/getCustomerValidation': {
    reply: {
      relationship: [relationship],
      specialPricingFlag: flag,
      productEligibility: text,
      customerW8BenCheckFlag: flag,
      agreementFlag: flag,
    },
  },
  /** With whom the customer invests, and in which accounts. */
  'ebonds/selectAccount': { reply: { relationship: [relationship] } },
  /** Whether they can deal in bonds at all. */
  'ebonds/checkW8Ben': {
    uri: ['relationshipId'],
    reply: {
      /** Not, as long as the tax form is missing. */
      w8BenCheckFlag: flag,
      relationship: { accreditedInvestorFlag: flag },
    },
    refuses: ['customerRelationshipIsNotAllowedForEbondsTransaction'],
  },
  /** Whether an account for bonds has been applied for. */
  'ebonds/fetchPendingApplication': {
    body: { productCode: maybe(text) },
    reply: { applicationDetails: [{ applicationId: text }] },
  },

  // The bonds

  /** A page of the bonds in a category, on a watchlist or of a list. */
  'ebonds/getBulkDetailsByCategory': {
    body: {
      /** Without one, all bonds. */
      codedIndex: maybe(text),
      /** Just these bonds, or if empty any. A list that is no watchlist needs it, and the status. */
      securityDetails: maybe([{ securityCode: text }]),
      filteredBy: maybe({
        SECURITYNAME: maybe(text),
        CURRENCY: maybe([text]),
        COUPONTYPE: maybe([text]),
        COUPONFREQUENCY: maybe([text]),
        PRODUCTRATING: maybe([text]),
        ISSUERNAME: maybe([text]),
        ISSUERSECTOR: maybe([text]),
        ISSUER_COUNTRY: maybe([text]),
        INVESTMENTGRADE: maybe([text]),
        CALLABLE: maybe([text]),
        PIFLAG: maybe([text]),
        CREDITRATING: maybe({ MIN: maybe(text), MAX: maybe(text) }),
        TENOR: maybe({ MIN: maybe(amount), MAX: maybe(amount) }),
        YIELDTOMATURITY: maybe({ MIN: maybe(amount), MAX: maybe(amount) }),
        YIELDTOCALL: maybe({ MIN: maybe(amount), MAX: maybe(amount) }),
        COUPON: maybe({ MIN: maybe(amount), MAX: maybe(amount) }),
        BUYPRICE: maybe({ MIN: maybe(amount), MAX: maybe(amount) }),
      }),
      sort: { sortByValue: text, sortByDirection: word('ASCENDING', 'DESCENDING') },
      relationshipId: maybe(text),
      securityStatus: maybe(text),
      watchlistName: maybe(text),
      securityType: maybe(text),
      /** Both are empty for the first page. */
      nextStartIndex: maybe(text),
      moreIndicator: maybe(text),
    },
    reply: {
      bulkProductDetails: [bondRecord],
      /** Of all pages. */
      totalNumberOfRecords: amount,
      nextStartIndex: text,
      moreIndicator: text,
      /** In how many years the relationship needs its money. */
      investmentTimeHorizon: amount,
    },
  },
  /** All that the bank tells of one bond. */
  'ebonds/getProductDetails': {
    body: { securityCode: text },
    reply: {
      bondsDetails: bondRecord,
      /** Nobody can order it at present. Spelt so. */
      bondsTransactionEligibilityChekFlag: flag,
    },
  },
  /** The papers on dealing in bonds, the same for all. */
  'ebonds/getTCDocument': { reply: { documentObjList: documents } },
  /** The papers of one bond. */
  'ebonds/getDocuments': { body: { securityCode: text }, reply: { documentObjList: documents } },
  /** Puts a bond on a watchlist. Refused with "WATCHLIST_FULL" where it holds 20 already. */
  'ebonds/addBondsToWatchlist': {
    body: { ...ofWatchlist, securityCurrencyCode: text, stockMarket: maybe(text) },
    refuses: ['WATCHLIST_FULL'],
  },
  /** Takes a bond off a watchlist. Spelt so. */
  'ebonds/deleteBondsFormWatchlist': {
    body: { ...ofWatchlist, securityCurrencyCode: text, stockMarket: maybe(text) },
  },

  // Orders

  /** What the bank has laid down under some names, in several lists at once. */
  'ebonds/ebondsMultipleRetrieve': {
    body: { codedValue: [{ codeIndex: codedValue }] },
    reply: {
      codedValues: [
        {
          codeIndex: codedValue,
          /**
           * "SPECIAL_CUTOFF": the day on which it holds. "MESSAGE_COND": which notice. "LARGE_AMOUNT_LIMIT": "BUY:" or
           * "SELL:" and a currency. "CU_EDIT_SPREAD": "BUY" or "SELL".
           */
          codeValue: text,
          /** The time, "Y" for a notice that shows, or the amount. */
          codeDescription: text,
        },
      ],
    },
  },
  /** What the bank has laid down under a single name. */
  'ebonds/fetchCreditRatingList': {
    query: { codeIndex: word('SP-RATING-SEQ', 'CU_EDIT_SPREAD') },
    reply: { codedValues: [{ codedValue: id, codeDescription: text, defaultIndicator: text }] },
  },
  /** The days until which an order can wait. */
  'ebonds/goodTillDate': { reply: { goodTillDate: [{ expiryGoodTillDate: id }] } },
  /** From where bonds are paid, and where the proceeds go. */
  'ebonds/settlementAccount': {
    reply: {
      settlementAccount: [
        {
          settlementAccountId: id,
          settlementAccountCurrencyCode: text,
          displaySettlementAccountNumber: text,
          /** The number of an account that gets the proceeds of a sale. */
          displayAccountNumber: text,
          settlementAccountBalance: amount,
          settlementAccountName: text,
          settlementAccountType: text,
        },
      ],
    },
  },
  /** What he has of which bond, in each account. Amounts are nominal. */
  'ebonds/holdings': {
    reply: {
      holdings: [
        {
          bondsDetails: bondRecord,
          investmentAccountId: text,
          userHoldings: amount,
          /** Less than that where some of it waits to be sold already. */
          availableHoldings: amount,
        },
      ],
    },
  },

  /** What an order would cost, or bring. */
  'ebonds/viewBondsCalculator': {
    body: {
      securityCode: text,
      currencyCode: text,
      nominalAmount: amount,
      orderTransactionType: word('BUY', 'SELL'),
      customerPrice: amount,
    },
    reply: {
      tradeDate: text,
      principalAmount: amount,
      estimatedAnnualCouponAmount: amount,
      accruedInterestAmount: amount,
      feeAmount: amount,
      totalAmount: amount,
      yieldToMaturity: amount,
      yieldToCall: amount,
    },
  },
  /** Reviews a new order. Changes nothing yet. */
  'ebonds/bondsPreprocess': {
    body: {
      ...order,
      securityCode: text,
      orderTransactionType: word('BUY', 'SELL'),
      /** Nominal. */
      quantity: number,
      customerPrice: amount,
      /** Holds the bond. */
      bondsAccountId: text,
      /** Pays, or gets the proceeds. */
      settlementAccountId: text,
    },
    reply: reviewedBondOrder,
    refuses: refusals,
  },
  /** Places the order that was reviewed. */
  'ebonds/fetchconfirmation': {
    body: {
      controlFlowId: text,
      documentViewed: flag,
      termsAndConditionsUrl: maybe(text),
      termsAndConditionAgreementFlag: maybe(flag),
      specialTransactionTypeAgreementFlag: maybe(flag),
      insufficientCollateralWarningDetail: maybe(word('ACK')),
    },
    reply: { orderReferenceId: text, orderStatus },
    refuses: refusals,
  },

  /** One page of an account's orders, the latest first. */
  'ebonds/viewOrderList': {
    query: {
      accountId: text,
      /** Empty: all. */
      transactionStatus: text,
      /** Empty for the first page. */
      nextStartIndex: text,
    },
    reply: {
      orderDetails: [
        {
          id: text,
          orderReferenceId: text,
          securityCode: text,
          securityName: text,
          issuerName: text,
          isinNumber: text,
          securityCurrencyCode: text,
          /** The bond's `securitySubtype`, written so. */
          securitySubType: word('FIXED', 'FLOATING', 'VARIABLE', 'ZERO_COUPON'),
          couponRate: amount,
          maturityDate: text,
          perpetualFlag: flag,
          orderTransactionType: word('BUY', 'SELL'),
          orderQuantity: amount,
          orderPriceAmount: amount,
          /** Some come in two words, as "Pending Execution". */
          orderStatus,
          /** May be empty. */
          orderDuration: word('DAY', 'GTD'),
          /** Not every reply says until when, and whether also at night. */
          expiryGoodTillDate: text,
          nightOrderFlag: flag,
          /** When it is paid. Of an order that waits, the first day on which that can be, and the last. */
          valueDate: text,
          maxValueDate: text,
          tradeDate: text,
          orderDate: text,
          /** False: nothing about it is to be changed, whatever its status says. */
          instructionFlag: flag,
          yieldToMaturity: amount,
          yieldToCall: amount,
          settlementAccountId: text,
          /** Whether the bank had recommended the bond. */
          transactionClassification: word('SOLICITED', 'UNSOLICITED'),
          dealerRemarks: text,
        },
      ],
      nextStartIndex: text,
      moreIndicatorFlag: flag,
    },
  },
  /** How an order will be once its change is made. */
  'ebonds/viewInstruction': {
    query: { orderReferenceId: text },
    reply: {
      orderQuantity: amount,
      bondsYieldToMaturityValidFlag: flag,
      /** Spelt so, as the other one. */
      bondsYieldtomaturityPrice: amount,
      bondsYieldToCallValidFlag: flag,
      bondsYieldtocallPrice: amount,
    },
  },
  /** Cancels an order that still waits. */
  'ebonds/deleteOrder': {
    uri: ['orderId'],
    query: { cloakedAccountId: text },
    refuses: ['NO_OPEN_ORDER'],
  },
  /** Reviews an order's change. Changes nothing yet. */
  'ebonds/bondsModifyPreprocess': {
    body: {
      ...order,
      /** What is missing of these stays as it is. */
      orderDuration: maybe(order.orderDuration),
      expiryGoodTillDate: maybe(text),
      orderReferenceId: text,
      newNominalAmount: amount,
      newCustomerPrice: amount,
    },
    reply: {
      ...reviewedBondOrder,
      securityCurrencyCode: text,
      /** Amounts of interest, before and after the change. Spelt so. */
      oldAccuredInterestRate: amount,
      newAccuredInterestRate: amount,
      oldMaximumAccruedInterest: amount,
      newMaximumAccruedInterest: amount,
      /** Only such an order can end up at its maximum. */
      oldOrderDurationType: word('DAY', 'GOOD_TILL_DATE'),
      newOrderDurationType: word('DAY', 'GOOD_TILL_DATE'),
    },
    refuses: [...refusals, '1510', '1513', '1514', 'NO_OPEN_ORDER'],
  },
  /** Changes the order as reviewed. */
  'ebonds/fetchModifyConfirmation': {
    body: {
      controlFlowId: text,
      termsAndConditionAgreementFlag: maybe(flag),
      specialTransactionTypeAgreementFlag: maybe(flag),
      specialCustomerTypeAgreementFlag: maybe(flag),
      zjqvWarningDetail: maybe(word('ACK')),
      insufficientCollateralWarningDetail: maybe(word('ACK')),
    },
    reply: { orderReferenceId: text, orderStatus },
    refuses: [...refusals, 'NO_OPEN_ORDER'],
  },

  // Opening the accounts that hold them

  /** From which accounts of a relationship a new one can be paid. */
  'ebonds/fetchSettlementAccount': {
    query: { relationshipId: text },
    reply: {
      settlementAccountDetails: [{ productCode: text, encryptedAccountNumber: id, currencyCode: text }],
    },
    /** From none. */
    refuses: ['204'],
  },

  /** Whether these people can open one. */
  'ebonds/eBondsAOEligibility': {
    query: { relationshipId: text, productCode: maybe(text) },
    reply: {
      /** Opens the account. Missing where they can't. */
      controlFlowId: text,
      /** Of the tax form. */
      w8BenCheckResult: word('VALID'),
      /** Why they can't. */
      reasons: [
        {
          code: text,
          /** What the customer reads of it. */
          content: text,
          /** He can put it right in the app. */
          canUpdate: flag,
        },
      ],
    },
    /** Too many people would have the account together. Spelt so. */
    refuses: ['moreThanTwoCusomerUnderJorRelationship'],
  },

  /** Opens an account for bonds, and says from where they are paid. */
  'ebonds/eBondsAccountOpening': {
    body: {
      controlFlowId: text,
      /** The first one pays for all that has no account in its currency. */
      settlementAccount: [
        {
          productCode: text,
          encryptedAccountNumber: text,
          currencyCode: text,
          preferenceIndicator: word('DEFAULT'),
        },
      ],
    },
    reply: {
      /** "PENDING": the account waits for the tax form. With any other word than these, there will be none. */
      applicationStatus: word('BOOKED', 'PENDING'),
      applicationId: text,
      bondsAccount,
      /** "0001": the account takes some time to show in lists. */
      warningDetails: [{ code: text }],
    },
  },

  /** Takes the tax form W-8BEN, and opens the accounts that have waited for it. */
  'ebonds/signW8Ben': {
    body: { isForeignOwner: flag },
    reply: { bondsAccount },
  },

  // Orders that customers have talked over with their advisers, and decide on

  /** The talks on whose orders he can still decide. */
  'ebonds/discussionSummaries': {
    reply: {
      summaries: [{ transactionCornerReferenceNumber: id, description: text, expiryDate: text }],
    },
  },

  /** The orders of one talk, as they would be placed now. */
  'ebonds/discussionSummaryDetails': {
    body: chosen,
    reply: {
      relationshipId: text,
      isUpdateRiskProfileRequired: flag,
      isUpdateKneRequired: flag,
      /** Approves just these orders, with just these terms. */
      controlFlowId,
      orders: [
        {
          ...reviewed,
          ...terms,
          orderId: text,
          transactionType: word('BUY', 'SELL'),
          bondsDetails: bondRecord,
          /** Holds the bond. */
          investmentAccountId: text,
          /** Pays, or gets the proceeds. */
          settlementAccountId: text,
          /** As the adviser has suggested it. */
          advised: terms,
          /** Nobody deals with it any more today. */
          isLate: flag,
          /** What the customer has to accept before he approves it. */
          warningDetails: [
            {
              /**
               * "concentrationCheck": too much would be in one place, "notConcentrationCheck": not more than the bank recommends.
               * "largeAmountCheck": it takes most of the money in the account. "meIsPositive": there is a loan on what
               * he sells. "noAdvisoryFlag": he has changed what his adviser had suggested.
               */
              code: word(
                'concentrationCheck',
                'notConcentrationCheck',
                'largeAmountCheck',
                'meIsPositive',
                'noAdvisoryFlag',
              ),
            },
          ],
        },
      ],
    },
    refuses: ['ALREADY_DECIDED'],
  },

  /** Undoes what the customer has changed. Spelt so. */
  'ebonds/editResetDSorder': { body: chosen, refuses: ['ALREADY_DECIDED'] },

  /** Changes an order before the customer approves it. */
  'ebonds/editDSorder': {
    /** Without a day, the order waits as long as before. */
    body: { ...chosen, ...terms, expiryGoodTillDate: maybe(text) },
    refuses: adviceRefusals,
  },

  /** Places all of them, or none. */
  'ebonds/approveDSorder': {
    body: {
      controlFlowId: text,
      /** The warnings that he has accepted, by the orders' ids. */
      validationWarnings: { '*': [text] },
      termsAndConditionAgreementFlag: flag,
    },
    reply: { orders: [{ orderId: text, orderReferenceId: text, orderStatus: text }] },
    refuses: adviceRefusals,
  },

  /** Turns down the orders of one talk, or a single one. */
  'ebonds/rejectDSorder': { body: chosen, refuses: ['ALREADY_DECIDED'] },
} as const satisfies ServiceRows;
