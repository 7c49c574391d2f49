import { anything, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** One part of an update of the contact details, by its name there, and what it is to be. */
const change = { profileUpdatePart: text, value: anything };

/** A code for this value of this part, and no other. */
export const demoUpdateOtpVerification = {
  /** Sends the customer a code, before his contact details change. */
  'demoUpdateOtpVerification/generateOtpByFunction': {
    body: { ...change, otpFunctionCode: word('generation') },
    reply: { sentTo: text },
  },
  /** Takes the code. With it the change can be sent. */
  'demoUpdateOtpVerification/validateOtpByFunction': {
    body: { ...change, otp: text, otpFunctionCode: word('verification') },
    refuses: ['WRONG_CODE'],
  },
} as const satisfies ServiceRows;
