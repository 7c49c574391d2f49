import { amount, flag, id, loose, looseId, maybe, number, oneOrMore, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const rewardsRedeem = {
  /** What each card has earned, and on what terms it can be used. */
  'rewardsRedeem/rewardsInquiry': {
    body: { cardIds: [text] },
    reply: {
      rewardAccounts: [
        {
          cardId: looseId,
          accountName: text,
          displayCardNumber: text,
          /** "POINTS", "MILES", "CASH" and others, of which some have a short code, too. */
          rewardCategoryCode: text,
          availablePointBalance_number: number,
          /** Its points can pay purchases. */
          payWithPointsEligibleFlag: loose,
          /** The partners who have got points of this card, with the customer's number there. */
          partnerList: [{ partnerCode: id, partnerCustomerId: text }],
          /** On what terms the points become cash: what one brings, and the least that is paid out. */
          programDetails: { conversionRate: amount, minimumRedemptionAmount: amount },
        },
      ],
    },
  },

  /** Purchases with a card that its points can pay. */
  'rewardsRedeem/eligibleTransactions': {
    /** All of them, or only what was paid for travelling. */
    body: { cardId: text, isForTravel: flag },
    reply: {
      transactions: [
        {
          transactionReferenceId: looseId,
          transactionDescription: text,
          transactionDateFormatted: text,
          /** In the card's currency. */
          transactionAmount: amount,
          /** So many points pay all of it. */
          pointsToRedeem: amount,
          /** Of a part: what 1 of the currency takes, and the least that points pay. */
          programConversionRate: amount,
          minimumRedemptionAmount: amount,
        },
      ],
    },
  },

  /** Has points pay purchases, wholly or in part. */
  'rewardsRedeem/payWithPoints': {
    body: {
      cardId: text,
      /** Without an amount, points pay all of it. */
      transactions: [{ transactionReferenceId: text, partialTransactionAmount: maybe(amount) }],
    },
    /** Those that could not be paid any more. Their points are still there. */
    reply: {
      failedTxnList: [
        {
          /** Where it is missing, the others say which purchase it is. */
          transactionReferenceId: loose,
          transactionDescription: text,
          transactionDateFormatted: text,
          transactionAmount: amount,
        },
      ],
    },
  },

  /** The shops at which the points of a card can pay by themselves. */
  'rewardsRedeem/recurringPWPMerchantList': {
    uri: ['cardId'],
    reply: {
      merchantDetails: [
        {
          merchantName: id,
          /** The most that points pay of a purchase there, and for how long they can do so, in words. */
          merchantEnrollmentOption: [{ pwpMerchantAmount: amount, periodOption: oneOrMore(text) }],
          /** Where they do: the most that they pay, and the last day. */
          pwpEnrolledAmount: amount,
          pwpEnrolledEndDate: text,
        },
      ],
    },
  },

  /** Has a card's points pay at a shop by themselves, or otherwise than before. */
  'rewardsRedeem/recurringPWPEnrollment': {
    body: { cardId: text, merchantName: text, pwpMerchantAmount: amount, periodOption: maybe(text) },
  },

  /** Points no longer pay at this shop by themselves. */
  'rewardsRedeem/recurringPWPDeenrollment': { body: { cardId: text, merchantName: text } },

  /** How the points of a card pay all its smaller purchases by themselves. */
  'rewardsRedeem/alwaysPWPInquiry': {
    body: { cardId: text },
    reply: {
      currencyCode: text,
      /** Points pay no smaller purchase. */
      minimumAmount: amount,
      /** One of them is the most that a purchase may come to. */
      amountOptions: [amount],
      /** Months. */
      periodOptions: [number],
      /** While they pay. */
      enrollment: { amountLimit: amount, endDate: text },
    },
  },
  /** Has a card's points pay smaller purchases by themselves, for so many months. */
  'rewardsRedeem/alwaysPWPEnrollment': {
    body: { cardId: text, amountLimit: amount, months: number },
  },
  /** Points no longer pay smaller purchases by themselves. */
  'rewardsRedeem/alwaysPWPDeenrollment': { body: { cardId: text } },

  /** Who takes the points of a card for his own programme. */
  'rewardsRedeem/pointsTransferPartners': {
    body: { cardId: text },
    reply: {
      partners: [
        {
          affinityPartnerId: id,
          category: word('airline', 'hotel'),
          partnerName: text,
          programName: text,
          image: { imageUrl: text },
          /** What the programme gives for one point, and the least that it takes up. */
          programConversionRate: amount,
          minimumPartnerPoints: number,
          /** Characters in its membership numbers. */
          minLength_membership: number,
          maxLength_membership: number,
        },
      ],
      /** For each transfer. The card is charged with it. */
      membershipFee: amount,
    },
  },

  /** Sends points to one of these partners. */
  'rewardsRedeem/RewardsPointsTransferAdd': {
    body: {
      cardId: text,
      affinityPartnerId: text,
      membershipCardNumber: text,
      saveToFavoriteInfo: flag,
      /** Of the card, not of the partner's programme. */
      selectedPointsMilesToTransfer: number,
    },
    reply: { transactionReferenceId: text },
  },

  /** Turns points into money on their card. */
  'rewardsRedeem/selectAndCreditRedemption': {
    body: { cardId: text, cashToRedeem: amount, pointsToConvert: number },
    reply: { transactionReferenceId: text },
    /** The points are too few, or no longer bring as much. */
    refuses: ['NOT_ENOUGH_POINTS', 'TERMS_CHANGED'],
  },

  /** What the points of a card have been given for. */
  'rewardsRedeem/redemptionHistory': {
    query: { nextStartIndex: maybe(text) },
    body: {
      cardId: text,
      /** "DESC": the latest first. */
      sortOrder: word('DESC', 'ASC'),
      /** Leaves out what was before. */
      startDate: maybe(text),
    },
    reply: {
      redemptions: [
        {
          transactionReferenceId: text,
          transactionDate: text,
          inventoryName: text,
          /** In one text. */
          merchanNameAndAmount: text,
          transactionRewardPoints: number,
        },
      ],
      /** Of the next page, if there is one. */
      nextStartIndex: text,
    },
  },
} as const satisfies ServiceRows;
