import { loose, maybe, text, word } from '../fields';
import type { FormRows } from '../rows';

/** Signing on with a finger, as the container turns it on and off. */
export const touchid = {
  /** Whether the bank takes the customer's finger, on whichever phone. */
  'touchid/touchIDStatus': { '': { reply: { isTouchIDEnrolled: loose } } },
  /** What the phone is to give out for the finger. It counts once the phone holds it. */
  'touchid/enroll_touchid': {
    '': { fields: { TouchIDMode: word('4') }, reply: { touchIDToken: text } },
    complete: {},
  },
  /** The bank no longer takes the customer's finger. */
  'touchid/deenroll_touchid': {
    '': {
      fields: {
        TouchIDMode: word('2'),
        /** Where the phone decrypts remembered user ids by itself. */
        userIdDecryptBinary: maybe(word('true')),
      },
    },
  },
} as const satisfies FormRows;
