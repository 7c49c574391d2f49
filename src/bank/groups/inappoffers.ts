import { amount, flag, id, loose, maybe, text, word } from '../fields';
import { shopOffer } from '../records/shop-offer';
import type { FormRows } from '../rows';

const cardOffer = {
  ...shopOffer,
  category: text,
  /** By a code that the shop scans, by paying with the card, or by whoever has enrolled. */
  redeemedBy: word('code', 'card', 'enrolment'),
  /** It is on the card, or the customer has enrolled. */
  isTaken: flag,
  /** The address of the code's picture, once the offer is on the card. */
  qrCode: text,
  hasPass: flag,
  phone: text,
  /** Kilometres from the customer, if he lets the bank know where he is. */
  distance: amount,
};

/** What shops offer on the customer's cards, in the legacy pages. */
export const cardOffers = {
  'inappoffers/ktro_common_noForm': {
    /** The cards that can have offers, and whether these may use his location. */
    '': {
      reply: {
        accountTypeArray: [{ accountID: id, accountNameOfferTruncated: text }],
        /** "true": the offers may use the customer's location. */
        obtainCTA: loose,
        /** By which the phone remembers what he has answered. */
        userKey: text,
      },
    },
    /** The offers for one card. */
    offers: {
      fields: {
        /** The card. */
        uuid: text,
        latitude: maybe(loose),
        longitude: maybe(loose),
        /** Both are empty where he looks at the offers himself. */
        offerIndicator: text,
        autoOptinReq: text,
      },
      reply: { offers: [cardOffer] },
    },
    /** Puts an offer on the card, takes it off, or enrols the customer. */
    offerAction: {
      fields: {
        feedback: word('OFFER_ADDED', 'OFFER_REMOVED', 'OFFER_ENROLL'),
        offerModel: maybe(word('OFFER_ADD', 'OFFER_REMOVE')),
        offerCode: text,
        accountID: text,
      },
      /** As it stands now. */
      reply: { offer: cardOffer },
    },
  },
  /** Opens the settings of the offers. It has no screen. */
  'offerSettings/': { '': {} },
  /** Whether the offers may use the customer's location. */
  'offerSettings/ktro_common_noForm': { saveSettings: { fields: { optinFlag: word('Y', 'N') } } },
} as const satisfies FormRows;
