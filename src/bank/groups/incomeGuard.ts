import { maybe, text } from '../fields';
import { partnerContent, partnerPlanUpdate } from '../records/insurance';
import type { ServiceRows } from '../rows';

/** A partner's income guard, and the way to the partner's site. */
export const incomeGuard = {
  /** What customers read of it, and the policy of who has one. */
  'incomeGuard/getContent': {
    reply: {
      ...partnerContent,
      /** The product's name. */
      Hdr_AIASIG_Header: text,
      vhistips: [{ question: text, answer: text }],
      /** The partner's page that says what the cover is good for. */
      learnMoreLinks: { WhyVHISlink: text },
      /** Of a customer who has taken it out. */
      policyNumber: text,
    },
  },
  /** What the plan costs who smokes, or who doesn't. */
  'incomeGuard/updatePlan': partnerPlanUpdate,
  /** The link signs the customer on at the partner's. It is good once. */
  'incomeGuard/getToken': {
    body: {
      customerNumber: text,
      userId: text,
      mfaType: text,
      appMode: text,
      /** The partner's, by environment. Without one, the bank knows which. */
      domain: maybe(text),
      consumerOrgCode: text,
    },
    reply: { externalLink: text },
  },
} as const satisfies ServiceRows;
