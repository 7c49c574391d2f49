import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

/** What a new card brings to whoever uses it well. */
export const rewardsWelcome = {
  /** The gift for one card, and how far its holder has come. An empty reply means that there is none. */
  'rewardsWelcome/getOffer': {
    body: { offerType: text, cardId: text },
    reply: {
      id: text,
      gift: text,
      /** The last day on which purchases count. */
      endDate: text,
      currencyCode: text,
      /** What the customer has to spend, and what he has spent so far. */
      target: amount,
      spent: amount,
    },
  },

  /** On which terms the gift comes. */
  'rewardsWelcome/getDetails': {
    body: { offerId: text, status: text },
    /** The address of a document, or the terms themselves. */
    reply: { offerTermsAndConditions: text },
  },
} as const satisfies ServiceRows;
