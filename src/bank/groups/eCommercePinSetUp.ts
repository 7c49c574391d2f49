import { text } from '../fields';
import type { ServiceRows } from '../rows';

export const eCommercePinSetUp = {
  /** Sets the PIN for online payments by debit card. The phone has encrypted it, under a key that comes encrypted, too. */
  'eCommercePinSetUp/CreateIssuedDeviceAllocation3DsPinSet': {
    body: {
      encryptedEcommercePinNumber: text,
      encryptedAesKey: text,
      encryptedInitVectorPinNumber: text,
      alertLanguageCode: text,
    },
    /** "success". */
    document: { status: text },
  },
} as const satisfies ServiceRows;
