import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** Several insurances in one, for customers with a Hong Kong identity card. */
export const insuranceBundle = {
  /** What is insured and what it costs, and whether the customer can have it. */
  'insuranceBundle/content': enrolmentContent,
  /** Enrols the customer, behind a step-up. Nothing is paid yet. */
  'insuranceBundle/enrol': enrolment,
  /** The customer's last word: the first premium is paid. */
  'insuranceBundle/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
