import { flag, maybe, text } from '../fields';
import { profileAccount } from '../records/profile';
import type { FormRows } from '../rows';

/** New PINs for cards, in the legacy pages. */
export const pinReset = {
  /** The cards that can get a new PIN. */
  'pinReset/ktro_atmpin_initPin': {
    initATM: {
      begins: true,
      reply: {
        cards: [
          {
            ...profileAccount,
            /** The bank knows the customer by it. For other cards it sends him a code. */
            isCurrentPinAsked: flag,
          },
        ],
      },
    },
  },
  /** Sets a card's new PIN. */
  'pinReset/ktro_atmpin_changePin': {
    changePIN: {
      fields: {
        cardUUID: text,
        /** All three are sealed. */
        'current-atm-pin': maybe(text),
        'new-atm-pin': maybe(text),
        'confirm-atm-pin': maybe(text),
      },
    },
  },
} as const satisfies FormRows;
