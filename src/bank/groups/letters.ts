import { amount, id, loose, maybe, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** That nothing is owed on the card, or what is. */
const letterType = word('CardClearance', 'CardLiability');

const card = {
  cardNo: id,
  /** It can be closed, and so gone from the customer's profile. */
  name: text,
  /** Masked. */
  displayNumber: text,
  isClosed: loose,
};

/** The bank's letters about a card. */
export const letters = {
  /** The cards about which there is such a letter. */
  'letters/getCards': { query: { letterType }, reply: [card] },

  /** What the letter is going to say. */
  'letters/getCardClearanceDetail': {
    uri: ['cardNo'],
    query: { letterType },
    reply: {
      controlFlowId: text,
      customerName: text,
      card,
      asOf: text,
      /** What is owed, in each of the card's currencies. */
      owed: [{ currencyCode: text, creditAmount: amount }],
    },
    refuses: ['CARD_NOT_CLEARED'],
  },

  /** Issues the letter that was looked at, to this addressee: by its key, or by the card where it had none. */
  'letters/issue': {
    body: {
      controlFlowId: maybe(text),
      cardNo: maybe(text),
      letterType: maybe(letterType),
      addressee: text,
    },
    reply: {
      reference: text,
      /** In Base64. */
      pdfBinary: text,
    },
  },
} as const satisfies ServiceRows;
