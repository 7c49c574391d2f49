import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const offers = {
  /** The offer that a link names. Only the first one counts. */
  'offers/offerLookup': {
    body: { referenceId: text },
    reply: {
      recommendedOffers: [
        {
          campaignId: text,
          waveId: text,
          offerId: text,
          offerExpiryDate: text,
          /** "K": the customer has taken it up. */
          latestOfferStatus: text,
          productCode: text,
          customerSegment: text,
        },
      ],
    },
  },
} as const satisfies ServiceRows;
