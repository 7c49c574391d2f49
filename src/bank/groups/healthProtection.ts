import { coverContent, coverDeclaration, coverQuestion, coverReview, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A sum at once for whoever falls severely ill. */
export const healthProtection = {
  /** What the insurance pays and what it costs, and whether the customer can have it. */
  'healthProtection/content': coverContent,
  /** Which plans he can have, now that he has answered for his health. */
  'healthProtection/declare': coverDeclaration,
  /** What the chosen plan comes to. Nothing is taken out yet. */
  'healthProtection/review': coverReview,
  /** Takes the plan out, behind a step-up: the first premium is paid. */
  'healthProtection/takeOut': purchase,
  /** Sends a question, which somebody answers by e-mail. */
  'healthProtection/chat': coverQuestion,
} as const satisfies ServiceRows;
