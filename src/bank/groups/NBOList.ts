import { amount, anything, flag, loose, maybe, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What the bank would like the customer to have next. */
export const NBOList = {
  /** The offers that suit the customer, for one place in the app. */
  'NBOList/offerListV2': {
    body: {
      /** Where the app shows them. */
      containerId: text,
      /** "4": only those that are recommended. */
      recommendedOfferIndicator: text,
      dynamicOfferCreationFlag: flag,
      newFlowFlag: maybe(flag),
      widgetId: maybe(text),
      accountId: maybe(anything),
      cardId: maybe(text),
      offerId: maybe(text),
      displayIndicator: maybe(text),
    },
    reply: {
      recommendedOffers: [
        {
          campaignId: text,
          waveId: text,
          waveDescription: text,
          productCode: text,
          /** Which texts the app has for it. */
          contentId: text,
          offerExpiryDate: text,
          /** Of an offer for an account: whom it is for, and which account it is. */
          segCode: text,
          pcode: text,
          userFields: [{ userFieldsKey: text, userFieldsValue: text }],
          /** Of an offer for funds: on which orders it holds, and what is left of the fee. */
          promoCode: text,
          promoRate: amount,
          currency: text,
          startDate: text,
          endDate: text,
          minValue: amount,
          maxValue: amount,
          /** For which way to invest, by the number that the market's texts give it. "0": for none. */
          method: loose,
          orderType: text,
          installmentsRSP: text,
          paymentType: text,
        },
      ],
    },
  },
} as const satisfies ServiceRows;
