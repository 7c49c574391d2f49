import { flag, id, text } from '../fields';
import type { ServiceRows } from '../rows';

/** Customers bring friends. */
export const eMgm = {
  /** What customers can share with their friends. */
  'eMgm/getOffers': {
    reply: {
      /** Missing for who has nothing but cards. */
      customerSegment: text,
      /** The address says who has sent the friend: no further words are needed. */
      isReferralCodeSupported: flag,
      /** The bank's own, beside what it offers to each segment. */
      offers: [
        {
          offerId: id,
          Txt_eMGM_Card_Block_Header: text,
          /** May hold markup. */
          Txt_eMGM_Card_Block_Desc1: text,
          Txt_eMGM_Card_Block_Desc2: text,
          Lbl_eMGM_Card_Block_Refer: text,
          image: text,
          /** It has a page for everybody, and nothing to share. */
          eMGM_Segment_Type: text,
          staticLink: text,
        },
      ],
    },
  },

  /** The customer's own address for an offer. Without one there is nothing to share. */
  'eMgm/generateOfferUrl': {
    body: { offerId: text },
    reply: { offerUrl: text },
    refuses: ['NOT_ELIGIBLE'],
  },
} as const satisfies ServiceRows;
