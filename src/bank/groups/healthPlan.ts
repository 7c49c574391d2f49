import { coverContent, coverDeclaration, coverQuestion, coverReview, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A plan that pays for hospitals and operations. */
export const healthPlan = {
  'healthPlan/content': coverContent,
  'healthPlan/declare': coverDeclaration,
  'healthPlan/review': coverReview,
  /** Behind a step-up. */
  'healthPlan/takeOut': purchase,
  'healthPlan/chat': coverQuestion,
} as const satisfies ServiceRows;
