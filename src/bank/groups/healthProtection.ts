import { coverContent, coverDeclaration, coverQuestion, coverReview, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A sum at once for whoever falls severely ill. */
export const healthProtection = {
  'healthProtection/content': coverContent,
  'healthProtection/declare': coverDeclaration,
  'healthProtection/review': coverReview,
  /** Behind a step-up. */
  'healthProtection/takeOut': purchase,
  'healthProtection/chat': coverQuestion,
} as const satisfies ServiceRows;
