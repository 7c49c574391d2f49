import { amount, flag, id, text } from '../fields';
import { callTime, section } from '../records/insurance';
import type { ServiceRows } from '../rows';

const offer = {
  /** By which the customer's tap names it. */
  payload: id,
  offerTitle: text,
  offerText: text,
  /** The name of an icon. */
  imgSrc: text,
  /**
   * "PRODUCT" leads to a partner's product, "CREDITSHIELD" to the phone's screen, "CALLBACK" to a talk. All else is the
   * link of a feature.
   */
  Navigate_To: text,
  /** Of the product, or of the campaign. */
  contentId: text,
};

const question = { question: text, answer: text };

/** What customers read of a partner's product, and where they ask for a talk about it. */
const product = {
  contentId: id,
  /** Such as "Health": the icon under which it stands. */
  kind: text,
  /** As tags know it. */
  name: text,
  offerTitle: text,
  offerText: text,
  buttonText: text,
  sections: [section],
  questions: [question],
};

export const insuranceDiscovery = {
  /** All insurance that the bank would show the customer. */
  'insuranceDiscovery/getDiscoveryContent': {
    reply: {
      cvp_drawer: { Drawer_Image: text },
      justForYou: [offer],
      introOffersData: [offer],
      quickGlanceOffers: [
        {
          ...offer,
          /** "STP": it can be taken out here. All else is talked about. */
          offerType: text,
          buttonText: text,
          /** The least that it costs in a month. */
          premiumAmount: amount,
          currencyCode: text,
        },
      ],
      insightOffers: [
        {
          payload: id,
          title: text,
          text,
          /** "ZORVWEBVIEW": a page of the bank's, "PDF": its paper. All else is the partner's. */
          NAVIGATE_ACTION: text,
          address: text,
        },
      ],
      /** What a customer can send to a friend. Spelt so. */
      Offers: { STPOffers: [{ offerData: [{ contentId: id, shareWithFrieldLink: text }] }] },
      products: [product],
      /** The campaigns that are open to him. */
      recommendedOffers: [{ contentId: id, campaignId: text, waveId: text }],
      landing: {
        Discovery_Video_Content: {
          introArray: [{ placeHolderImageSrc: { ifImage: flag } }],
          R47VideoLink: text,
        },
      },
      /** For which he has asked. */
      promisedCall: callTime,
    },
  },
} as const satisfies ServiceRows;
