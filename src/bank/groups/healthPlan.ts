import { coverContent, coverDeclaration, coverQuestion, coverReview, purchase } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A plan that pays for hospitals and operations. */
export const healthPlan = {
  /** What the insurance pays and what it costs, and whether the customer can have it. */
  'healthPlan/content': coverContent,
  /** Which plans he can have, now that he has answered for his health. */
  'healthPlan/declare': coverDeclaration,
  /** What the chosen plan comes to. Nothing is taken out yet. */
  'healthPlan/review': coverReview,
  /** Takes the plan out, behind a step-up: the first premium is paid. */
  'healthPlan/takeOut': purchase,
  /** Sends a question, which somebody answers by e-mail. */
  'healthPlan/chat': coverQuestion,
} as const satisfies ServiceRows;
