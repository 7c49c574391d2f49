import { amount, flag, loose, maybe, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

/** Customers name one of their cards. Visitors show that they hold it: `CARDNO`, `CVV2`, `NATIONALID` and `DOB`. */
const held = { cardUuid: maybe(text), '*': maybe(loose) };

/** Bar codes with which cards are paid in cash, also for visitors, in the legacy pages. */
export const paymentSlips = {
  'paySlipGeneration/ktro_common_noForm': {
    /** The cards that can be paid so. Visitors get a yes, and no more. */
    '': {
      reply: {
        cardList: [profileAccount],
        /** The "Min" and "Max" of the "RANGE" that shops take. */
        validation: [{ associateFieldKey: text, key: text, value: text }],
      },
    },
    /** What is due on the card. */
    getAmounts: {
      fields: { isPreSignOnPaySlip: flag, ...held },
      reply: { amounts: [{ name: text, amount }] },
    },
    /** The bar code for an amount. */
    generate: {
      fields: { AMOUNT: text, ...held },
      reply: { barcode: text, cardName: text, amount, currency: text },
    },
  },
} as const satisfies FormRows;
