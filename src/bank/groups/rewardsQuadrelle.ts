import { amount, id, loose, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** Bills that the points of a card can pay. */
export const rewardsQuadrelle = {
  /** Whose bills they can be. */
  'rewardsQuadrelle/getQuadrelleMerchantList': {
    /** The language and the country: "en_SG". */
    query: { locale: text, listOrder: text },
    body: { merchantType: text, merchantStatus: text },
    reply: {
      merchantList: [
        {
          merchantNumber: id,
          merchantDescription: text,
          merchantType: word('Telco', 'Town Council'),
          /** How many digits its account numbers have. */
          accountDigits: number,
        },
      ],
    },
  },

  /** The bills that the customer has enrolled, with what waits to be paid. */
  'rewardsQuadrelle/enrolments': {
    reply: {
      enrollmentDetails: [
        {
          /** "0" where the enrolment has ended. */
          merchantNumber: loose,
          merchantDescription: text,
          utilityAccountNumberFirst: text,
          /** Its points pay. */
          cardId: text,
          /** What waits to be paid. */
          bill: { billId: text, amount, points: number, dueOn: text },
        },
      ],
    },
  },

  /** Enrols bills, which the points of this card can pay from then on. */
  'rewardsQuadrelle/enrol': {
    body: { cardId: text, merchants: [{ merchantNumber: text, utilityAccountNumberFirst: text }] },
  },

  /** Pays a bill with points. */
  'rewardsQuadrelle/payBill': {
    body: { billId: text, points: number },
    reply: { reference: text, pointsLeft: number },
  },

  /** What customers ask: "Txt_QuadrelleQ1" is a question, and "Txt_QuadrelleQ1A" its answer. */
  'rewardsQuadrelle/questions': {
    reply: { carouselItems: [{ tile: { tileDisplayName: text, tileDisplayDescription: text } }] },
  },
} as const satisfies ServiceRows;
