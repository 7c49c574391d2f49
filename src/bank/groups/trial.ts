import { text } from '../fields';
import type { ServiceRows } from '../rows';

/** The payment of the trial pages, which only the journeys' site has. Its amount is signed as it is written. */
export const trial = {
  'trial/review': { body: { payeeName: text, transactionAmount: text }, reply: { controlFlowId: text } },
  'trial/pay': { body: { controlFlowId: text }, reply: { reference: text } },
} as const satisfies ServiceRows;
