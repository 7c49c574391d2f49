import { maybe, text } from '../fields';
import { customerProfile } from '../records/profile';
import type { FormRows } from '../rows';

/** What the phone tells of itself. */
const device = {
  networkId: maybe(text),
  deviceId: maybe(text),
  deviceStartTime: maybe(text),
  isTdtokenReq: maybe(text),
  /** Whose balances they are, and the token that opens them. */
  tdUserId: maybe(text),
  tdToken: maybe(text),
  deeplinkReq: maybe(text),
};

/** Balances that show without a sign-on, in the legacy pages. */
export const tindrel = {
  'tindrelEnrollment/ktro_tindrel_start': { '': { fields: device, reply: { transID: text } } },
  'tindrelEnrollment/ktro_tindrel_activate': {
    activate: {
      fields: device,
      reply: { tdToken: text, tdUserId: text },
      /** They show on another phone, or this one shows those of too many customers. */
      refuses: ['TDK_OTHER_DEVICE', 'TDK_MAX_USERS'],
    },
  },
  'tindrelEnrollment/ktro_tindrel_refuse': { refuse: { fields: device } },
  'tindrelSignon/ktro_tindrel_signon': {
    '': {
      fields: device,
      reply: { appMode: text, accountClusters: customerProfile.accountClusters },
      /** The token counts no longer. */
      refuses: ['NO_TOKEN'],
    },
  },
} as const satisfies FormRows;
