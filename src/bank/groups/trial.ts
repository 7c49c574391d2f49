import { maybe, text } from '../fields';
import { stepUp } from '../records/step-up';
import type { FormRows, ServiceRows } from '../rows';

/** The payment of the trial pages, which only the journeys' site has. Its amount is signed as it is written. */
export const trial = {
  /** Reviews the payment. */
  'trial/review': { body: { payeeName: text, transactionAmount: text }, reply: { controlFlowId: text } },
  /** Pays what was reviewed. */
  'trial/pay': { body: { controlFlowId: text }, reply: { reference: text } },
} as const satisfies ServiceRows;

const proof = {
  fields: { '*': maybe(text) },
  reply: { ...stepUp, transID: text },
  refuses: ['1018'],
} as const;

/** A legacy flow that does nothing but ask for a proof of identity, which its first call names. No page leads there. */
export const trialForms = {
  /** All that a customer can do with a step-up. */
  'mfaTrial/ktro_common_noForm': {
    '': { ...proof, fields: { proof: text, isDigipassHere: maybe(text) } },
    submit: proof,
    continue: proof,
    generateOTP: proof,
    displaySecHint: proof,
    cancel: proof,
  },
} as const satisfies FormRows;
