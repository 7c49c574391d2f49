import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A partner's cover for sports and hobbies. */
export const lifestyleInsurance = {
  'lifestyleInsurance/content': enrolmentContent,
  'lifestyleInsurance/enrol': enrolment,
  'lifestyleInsurance/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
