import { maybe, text } from '../fields';
import type { FormRows } from '../rows';

/** For customers who have forgotten the user id or the password. Secrets come encrypted. */
export const recovery = {
  /** Shows by a card who somebody is, and tells him his user id. */
  'recovery/verifyCard': {
    '': {
      /** The date of birth, with the card's security code or the month in which it ends ("2029-08"). */
      fields: { cardNo: text, cvvNo: maybe(text), dateofExp: maybe(text), dateOfBirth: text },
      reply: { userId: text },
    },
  },
  /** Sets his new password. */
  'recovery/setPassword': { '': { fields: { password: text } } },
} as const satisfies FormRows;
