import { flag, text } from '../fields';
import type { ServiceRows } from '../rows';

/** How somebody is going to sign on whose application is still under way. */
export const idBasedRegFUIP = {
  /** Whether a name is still free. */
  'idBasedRegFUIP/userNameAvailability': {
    body: { applicationId: text, controlFlowId: text, userName: text },
    reply: { isAvailable: flag },
  },

  /** Keeps the name and the password for him. Both secrets are sealed. */
  'idBasedRegFUIP/apiRegistration': {
    body: {
      controlFlowId: text,
      encryptedUserName: text,
      encryptedPassword: text,
      referenceCategory: text,
      /** The application. */
      referenceId: text,
    },
    refuses: ['TAKEN'],
  },
} as const satisfies ServiceRows;
