import { amount, flag, id, loose, maybe, number, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Shops in which a card gives something back, for a monthly fee. */
export const rewardsBundles = {
  /** What each card has and can have: the cards in use, and those that have a bundle all the same. */
  'rewardsBundles/inquiry': {
    reply: {
      cards: [
        {
          cardId: id,
          currencyCode: text,
          monthlyFee: amount,
          /** The card gives back so much of each purchase, and no more than this in a month. */
          percentBack: number,
          mostBack: amount,
          /** The terms of all its bundles, and what they are called. */
          termsTxt: text,
          programTnc: text,
          bundles: [
            {
              identifier: id,
              title: text,
              desc: text,
              /** An icon's name, or the address of a picture. */
              imgSrc: text,
              shops: [text],
              /** The card can be switched to it. */
              favouriteIconFlag: loose,
              howItWorks: { title: text, value: text },
              /** Its own terms, and what they are called. */
              tnc: { textSubject: text, textValue: text },
            },
          ],
          /** Missing: the card has none. */
          subscription: {
            bundleId: text,
            /** On which it is renewed, or else ends. */
            endDate: text,
            autoRenewal: loose,
            /** In this month. */
            givenBack: amount,
          },
        },
      ],
    },
  },

  /** Gives a card its bundle. The card pays the first month at once. */
  'rewardsBundles/subscribe': {
    /** The fee is the one that the customer has seen, if the bank has told it. */
    body: { cardId: text, bundleId: text, monthlyFee: maybe(amount) },
  },

  /** Takes another bundle in place of the card's own. */
  'rewardsBundles/switchBundle': {
    /** `enrollFlag` is "S". */
    body: { cardId: text, bundleId: text, bundleName: text, enrollFlag: text },
  },

  /** Whether the bundle is renewed when it ends. */
  'rewardsBundles/setAutoRenewal': {
    body: { cardId: text, autoRenewal: flag },
  },

  /** Ends the card's bundle. */
  'rewardsBundles/unsubscribe': { body: { cardId: text } },
} as const satisfies ServiceRows;
