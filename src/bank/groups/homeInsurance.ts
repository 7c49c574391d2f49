import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** What the same partner sells for what customers own: home insurance, and others by their codes. */
export const homeInsurance = {
  'homeInsurance/content': enrolmentContent,
  'homeInsurance/enrol': enrolment,
  'homeInsurance/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
