import { amount, id, loose, maybe, number, text, word } from '../fields';
import type { FormRows } from '../rows';

const plans = {
  plans: [
    {
      cardName: text,
      currency: text,
      transDesc: text,
      transAmount: amount,
      /** Still to be paid. */
      outstandingAmount: amount,
      months: number,
      instalment: amount,
      /** How many instalments are through, and when the next is due. */
      paid: number,
      nextDueOn: text,
    },
  ],
  /** There are purchases that could be paid in instalments, too. */
  canConfigure: loose,
};

/** The purchases on the card; where there are several cards, first these. */
const purchases = {
  cards: [{ cardIndex: id, cardName: text, purchases: number }],
  cardName: text,
  currency: text,
  /** The smallest amount that can be paid in instalments. */
  least: amount,
  /** Each is known by its place. */
  eppEligibleTransList: [
    {
      transDesc: text,
      transAmount: amount,
      transDate: text,
      /** By which plans it can be paid. */
      eppType: word('partner', 'purchase'),
    },
  ],
};

/** Card purchases that are paid in equal parts, in the legacy pages. */
export const eppService = {
  'eppService/ktro_epp_viewPayment': {
    /** The plans that are under way: of one card, or of all. */
    viewepp: { begins: true, fields: { accountIndex: text }, reply: plans },
  },
  /** Begins a new plan, with the purchases that can be paid so. */
  'eppService/ktro_epp_configurePayment': {
    configure: { begins: true, fields: { accountIndex: text, cardIndex: text }, reply: purchases },
  },
  'eppService/ktro_epp_continue': {
    /** Takes what the customer has just decided: the card, the purchase, or the plan with which it is booked. */
    continue: {
      fields: {
        cardIndex: maybe(text),
        eligibleListIndex: maybe(number),
        eppBilledAmount: maybe(text),
        eppType: maybe(text),
        /** In months. */
        tenor: maybe(text),
        epp_password: maybe(text),
      },
      reply: {
        ...purchases,
        ...plans,
        offers: [{ months: number, rate: amount, instalment: amount, total: amount }],
      },
    },
  },
} as const satisfies FormRows;
