import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const flashDigitalCard = {
  /** The customer has taken these cards into use. */
  'flashDigitalCard/UpdateIssuedDeviceAllocationDeviceDigitallySeenCardRequest': {
    body: { card: [{ cardId: text }] },
  },
} as const satisfies ServiceRows;
