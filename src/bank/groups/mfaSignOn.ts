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
  'mfaSignOn/disSmsOtp': ask,
  'mfaSignOn/resendOTP': ask,
  'mfaSignOn/submit': submit,
} as const satisfies ServiceRows;

/** The same of a visitor who registers or has forgotten his password. */
export const mfaSmsHst = {
  'mfaSmsHst/disSmsOtp': ask,
  'mfaSmsHst/resendOTP': ask,
  /** The page for the code of the customer's own device. */
  'mfaSmsHst/disHst': ask,
  'mfaSmsHst/submit': submit,
} as const satisfies ServiceRows;
