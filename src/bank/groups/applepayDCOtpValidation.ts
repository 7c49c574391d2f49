import { text } from '../fields';
import type { FormRows } from '../rows';

export const applepayDCOtpValidation = {
  /** Checks the one-time code with which the phone's wallet takes a card of any kind. */
  'applepayDCOtpValidation/ktro_common_noForm': { '': { fields: { rqParam: text } } },
} as const satisfies FormRows;
