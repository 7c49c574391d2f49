import { amount, flag, maybe, text, word } from '../fields';
import { bondRecord, reviewedBondOrder } from '../records/bond';
import type { ServiceRows } from '../rows';

/** What the customer can change of an order. */
const terms = { orderQuantity: amount, orderPriceAmount: amount, expiryGoodTillDate: text };

const { controlFlowId, warningDetails: _, ...reviewed } = reviewedBondOrder;

/** All orders of one talk by its reference; one of them by a bar and the order's id behind that. */
const chosen = { transactionReferenceId: text };

const refusals = [
  'ALREADY_DECIDED',
  ...['1182', '4064', '4136', '4205', '4207', '7081', 'BLACKOUT', 'NO_PRICE', 'TENURE'],
  ...['NO_RISK_PROFILE', 'NO_KNOWLEDGE', 'INSUFFICIENT_FUNDS', 'OVER_LIMIT', 'WRONG_AMOUNT'],
  ...['TOO_LARGE', 'PRICE_BAND', 'BAD_DATE', 'NOT_HELD'],
] as const;

/** Orders for bonds that customers have talked over with their advisers, and decide on. */
export const ebondsAdvice = {
  /** The talks on whose orders he can still decide. */
  'ebonds/discussionSummaries': {
    reply: {
      summaries: [{ transactionCornerReferenceNumber: text, description: text, expiryDate: text }],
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
               * "concentrationCheck": too much would be in one place, "notConcentrationCheck": nearly so.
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
    refuses: refusals,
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
    refuses: [...refusals, 'NOT_AGREED'],
  },

  /** Turns down the orders of one talk, or a single one. */
  'ebonds/rejectDSorder': { body: chosen, refuses: ['ALREADY_DECIDED'] },
} as const satisfies ServiceRows;
