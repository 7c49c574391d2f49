import { finalSubmit } from '../records/credit-application';
import type { ServiceRows } from '../rows';

/** A further card, for whoever has one. Each market has one of the two groups. */
export const acqNthCardFlow = {
  'acqNthCardFlow/ECMCreditCardSubmit': finalSubmit,
  'sgACQNthCardFlow/ECMCreditCardSubmit': finalSubmit,
} as const satisfies ServiceRows;
