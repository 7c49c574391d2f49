import { amount, text } from '../fields';
import type { ServiceRows } from '../rows';

/** The payment of the trial pages, which only the journeys' site has. */
export const trial = {
  'trial/review': { body: { payeeName: text, transactionAmount: amount }, reply: { controlFlowId: text } },
  'trial/pay': { body: { controlFlowId: text }, reply: { reference: text } },
} as const satisfies ServiceRows;
