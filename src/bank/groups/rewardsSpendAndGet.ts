import { amount, id, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Offers that the customer unlocks, and completes by spending in a shop. */
export const rewardsSpendAndGet = {
  /** Offers that can be unlocked, that are under way, and that are completed. */
  'rewardsSpendAndGet/getOffers': {
    reply: {
      offers: [
        {
          id,
          type: word('available', 'ongoing', 'completed'),
          merchantName: text,
          title: text,
          terms: text,
          /** The last day. */
          validTo: text,
          currencyCode: text,
          /** What the customer has to spend, and what he has spent so far. */
          target: amount,
          spent: amount,
        },
      ],
    },
  },

  /** Unlocks an offer: what he spends there counts from now on. */
  'rewardsSpendAndGet/unlock': {
    body: { id: text, type: text },
    /** "success", in whichever letters: it is unlocked. */
    reply: { saveOfferStatus: { type: text } },
  },
} as const satisfies ServiceRows;
