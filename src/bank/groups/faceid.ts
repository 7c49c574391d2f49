import { text } from '../fields';
import type { FormRows } from '../rows';

/** Signing on with the face. */
export const faceid = {
  /** Turns signing on with the face on. */
  'faceid/registerFaceID': {
    /** Where the customer was asked, such as "setting". */
    '': { fields: { origin: text } },
    /** The key that the phone has made for the face, encrypted like a password. */
    complete: { fields: { publicKey: text } },
  },
  /** Turns it off. */
  'faceid/deenrollFaceID': { '': {} },
} as const satisfies FormRows;
