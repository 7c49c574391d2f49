import { maybe, number, text } from '../fields';
import { stepAnswer, stepHeaders as headers, stepKey } from '../records/sign-on-step';
import type { ServiceRows } from '../rows';

const document = { statusCodeValue: number, body: stepAnswer };

const submit = {
  headers,
  body: {
    ...stepKey,
    secureTxnFunction: text,
    /** The code, by where it comes from: a message, the phone's token, or a device for codes. */
    secureTxnCode: maybe(text),
    softwareTokenPin: maybe(text),
    hardwareTokenPin: maybe(text),
  },
  document,
};

const { _flowExecutionKey } = stepKey;
const ask = { headers, body: { _flowExecutionKey }, document };

/** The one-time code of a sign-on. */
export const mfaSignOn = {
  /** Sends the code by message, in place of another way. */
  'mfaSignOn/disSmsOtp': ask,
  /** Sends a new code. */
  'mfaSignOn/resendOTP': ask,
  /** Takes the code. The answer says where the customer goes on. */
  'mfaSignOn/submit': submit,
} as const satisfies ServiceRows;

/** The same of a visitor who registers or has forgotten his password. */
export const mfaSmsHst = {
  /** Sends the code by message, in place of another way. */
  'mfaSmsHst/disSmsOtp': ask,
  /** Sends a new code. */
  'mfaSmsHst/resendOTP': ask,
  /** The page for the code of the customer's own device. */
  'mfaSmsHst/disHst': ask,
  /** Takes the code. The answer says where the visitor goes on. */
  'mfaSmsHst/submit': submit,
} as const satisfies ServiceRows;
