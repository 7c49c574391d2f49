import { maybe, number, text } from '../fields';
import { stepAnswer, stepHeaders as headers, stepKey } from '../records/sign-on-step';
import type { ServiceRows } from '../rows';

const document = { statusCodeValue: number, body: stepAnswer };

const { _flowExecutionKey } = stepKey;
const ask = { headers, body: { _flowExecutionKey }, document };

/** The one-time code of a sign-on. */
export const mfaSignOn = {
  /** Sends the code by message, in place of another way. */
  'mfaSignOn/disSmsOtp': ask,
  /** Sends a new code. */
  'mfaSignOn/resendOTP': ask,
  /** Takes the code, also that of a visitor. The answer says where he goes on. */
  'mfaSignOn/submit': {
    headers,
    body: {
      ...stepKey,
      secureTxnFunction: text,
      /** By where it comes from: a message, the phone's token, or a device for codes. */
      secureTxnCode: maybe(text),
      softwareTokenPin: maybe(text),
      hardwareTokenPin: maybe(text),
    },
    document,
  },
} as const satisfies ServiceRows;

/** What sends the code of a visitor who registers or has forgotten his password. */
export const mfaSmsHst = {
  /** Sends the code by message, in place of another way. */
  'mfaSmsHst/disSmsOtp': ask,
  /** Sends a new code. */
  'mfaSmsHst/resendOTP': ask,
  /** The page for the code of the customer's own device. */
  'mfaSmsHst/disHst': ask,
} as const satisfies ServiceRows;
