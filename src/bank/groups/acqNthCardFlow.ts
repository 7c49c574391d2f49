import { finalSubmit } from '../records/credit-application';
import type { ServiceRows } from '../rows';

/** A further card, for whoever has one. Each market has one of the two groups. */
export const acqNthCardFlow = {
  /** Hands in the application, where the market has the rule `enableHKNthCard`. */
  'acqNthCardFlow/ECMCreditCardSubmit': finalSubmit,
  /** Hands in the application in all other markets. */
  'sgACQNthCardFlow/ECMCreditCardSubmit': finalSubmit,
} as const satisfies ServiceRows;
