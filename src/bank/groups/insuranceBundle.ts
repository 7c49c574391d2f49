import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** Several insurances in one, for customers with a Hong Kong identity card. */
export const insuranceBundle = {
  'insuranceBundle/content': enrolmentContent,
  'insuranceBundle/enrol': enrolment,
  'insuranceBundle/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
