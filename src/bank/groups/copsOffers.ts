import { maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

export const copsOffers = {
  /** What the customer has made of an offer. */
  'copsOffers/offersStatus': {
    body: {
      campaignId: text,
      waveId: text,
      offerStatus: word('DELIVERED', 'INTERESTED', 'DECLINED'),
      /** Why he declines. */
      reasonCode: maybe(text),
      reasonText: maybe(text),
      cardId: maybe(text),
      accountId: maybe(text),
      offerId: maybe(text),
    },
  },
} as const satisfies ServiceRows;
