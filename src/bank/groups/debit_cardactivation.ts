import { id, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

/** When a card pays out cash abroad, with days as "31/12/2026". */
const stay = {
  /** How many days can follow on the first. */
  maxDays: number,
  deStartDate: text,
  deEndDate: text,
};

/** New debit cards are taken into use, and pay out cash abroad. */
export const debitCardActivation = {
  'debit_cardactivation/ktro_crda_landingPage': {
    /** The customer's cards, also those that are in use. */
    '': {
      fields: { CAFlowMode: word('PostLoginFlow') },
      reply: {
        cardList: [{ cardUUID: id, cardType: text, ...stay }],
      },
    },
    /** Activates the card, which gets a PIN if there is one. All fields are encrypted. */
    crdtpostpinValidate: {
      fields: {
        PIN: maybe(text),
        changedPIN: maybe(text),
        /** The security code on the card, where the bank wants to know it. */
        cvv: maybe(text),
      },
      /** Any other, and the card may not be active. */
      reply: { transID: word('crda-pin-confirm') },
      refuses: ['CARD_NOT_RECOGNISED', 'BAD_PIN', 'PINS_DIFFER', 'WEAK_PIN'],
    },
  },
  /** Chooses the card. */
  'debit_cardactivation/ktro_crda_crdaExpDateActivation': {
    PostExpirydatedetails: { fields: { cardNo: text, status: word('A') } },
  },
  /** Compares the date, as "0829", with the one on the card. */
  'debit_cardactivation/ktro_crda_crdaExpDateContinue': {
    crdtExpirydatevalidate: { fields: { EXPIRYDATE: text } },
  },
  'debit_cardactivation/ktro_crda_actOrdeactCard': {
    /** The card pays out cash abroad on these days. */
    overseasRecap: {
      fields: {
        cardNo: text,
        status: word('A'),
        cardType: text,
        startDateSet: text,
        endDateSet: text,
      },
      reply: stay,
      refuses: ['CARD_EXPIRED'],
    },
  },
} as const satisfies FormRows;
