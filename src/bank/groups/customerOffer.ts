import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const customerOffer = {
  /** An insurance was taken out behind a step-up: the bank sends the customer word of that. */
  'customerOffer/insurance': { body: { containerId: text } },
} as const satisfies ServiceRows;
