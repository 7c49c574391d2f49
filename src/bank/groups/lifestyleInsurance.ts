import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A partner's cover for sports and hobbies. */
export const lifestyleInsurance = {
  /** What is insured and what it costs, and whether the customer can have it. */
  'lifestyleInsurance/content': enrolmentContent,
  /** Enrols the customer, behind a step-up. Nothing is paid yet. */
  'lifestyleInsurance/enrol': enrolment,
  /** The customer's last word: the first premium is paid. */
  'lifestyleInsurance/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
