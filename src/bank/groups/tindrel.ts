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
  /** Opens the page that offers such balances. */
  'tindrelEnrollment/ktro_tindrel_start': { '': { fields: device, reply: { transID: text } } },
  /** The balances show on this phone from now on. */
  'tindrelEnrollment/ktro_tindrel_activate': {
    activate: {
      fields: device,
      reply: { tdToken: text, tdUserId: text },
      /** They show on another phone, or this one shows those of too many customers. */
      refuses: ['TDK_OTHER_DEVICE', 'TDK_MAX_USERS'],
    },
  },
  /** They are not to show, or no longer. */
  'tindrelEnrollment/ktro_tindrel_refuse': { refuse: { fields: device } },
  /** The balances, for a phone that has the token. */
  'tindrelSignon/ktro_tindrel_signon': {
    '': {
      fields: device,
      reply: { appMode: text, accountClusters: customerProfile.accountClusters },
      /** The token counts no longer. */
      refuses: ['NO_TOKEN'],
    },
  },
} as const satisfies FormRows;
