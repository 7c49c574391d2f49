import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const fraudSignals = {
  /** Has the bank look at the phone's profile, now that an applicant has taken this step. */
  'fraudSignals/submit': { body: { applicationId: text, controlFlowId: text, step: text } },
} as const satisfies ServiceRows;
