import { enrolment, enrolmentContent, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** What the same partner sells for what customers own: home insurance, and others by their codes. */
export const homeInsurance = {
  /** What is insured and what it costs, and whether the customer can have it. */
  'homeInsurance/content': enrolmentContent,
  /** Enrols the customer, behind a step-up. Nothing is paid yet. */
  'homeInsurance/enrol': enrolment,
  /** The customer's last word: the first premium is paid. */
  'homeInsurance/reviewAndConfirm': purchase,
} as const satisfies ServiceRows;
