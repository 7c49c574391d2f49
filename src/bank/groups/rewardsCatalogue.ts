import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

const voucher = {
  itemId: id,
  /** The kind of shop, as the customer reads it. */
  category: text,
  merchantName: text,
  offer: text,
  points: amount,
  /** An icon's name, or the address of a picture. */
  imgSrc: text,
  termsAndConditions: text,
  /** So many can be bought at a time. */
  maxQuantity: number,
  isSelectedForYou: loose,
};

/** The vouchers that points buy. */
export const rewardsCatalogue = {
  /** What points of this card buy, and what most customers want. */
  'rewardsCatalogue/getCatalogue': {
    body: { cardId: text },
    reply: {
      /** Those that most customers want. */
      withPointsSection: {
        carouselList: [
          {
            /** Which voucher it is, if the bank says so. */
            itemId: text,
            tileDisplayDescription: text,
            tileAdditionalDescription: text,
            imgSrc: text,
            buttonText: text,
          },
        ],
      },
      voucherList: [voucher],
    },
  },

  /** One of its lists, in an order and of a kind that the list itself has named before. */
  'rewardsCatalogue/getVoucherList': {
    body: {
      cardId: text,
      listPage: word('VoucherList', 'EnoughPointsList', 'SelectedForYouList'),
      sortingRule: maybe(text),
      filterUrl: maybe(text),
    },
    reply: {
      headerText: text,
      sortingListResponse: { headerText: text, sortingList: [{ sortingRule: id, title: text }] },
      filterList: [{ filterUrl: id, title: text }],
      voucherList: [voucher],
    },
  },

  /** What so many vouchers cost. No points are spent yet. */
  'rewardsCatalogue/reviewVouchers': {
    body: { cardId: text, itemId: text, quantity: number },
    reply: {
      controlFlowId: text,
      /** For all of them, and what is left then. */
      points: amount,
      pointsLeft: amount,
      /** The customer has to prove first that it is he. */
      isOTPNeed: loose,
    },
    refuses: ['INSUFFICIENT'],
  },

  /** Spends the points, and gives the vouchers. */
  'rewardsCatalogue/redeemVouchers': {
    body: { controlFlowId: text },
    /** As the card's history has it. */
    reply: { reference: text },
    refuses: ['INSUFFICIENT'],
  },
} as const satisfies ServiceRows;
