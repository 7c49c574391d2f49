import { filter, type MonoTypeOperatorFunction } from 'rxjs';
import type { Notification } from './notification-service';

const mfa = 'MFA';
const lumora = 'LUMORA';

/** What is told by these very words: publish one, with extras if it has any, or listen with `is`. */
export const notifications = {
  /** The customer left a challenge: whoever waits for it is busy no longer. */
  mfaClosed: { code: 7, message: 'MFA CLOSED', category: 'Common' },
  hrtCompleted: { code: 304, message: 'HRT Completed', category: 'Common' },
  hrtWaits: { code: 0, message: 'HRT', category: 'HRT' },
  mfaStarted: { code: 9000, message: mfa, category: mfa },
  mfaPassed: { code: 9004, message: 'MFA_INTERDICTION_SUCCESS', category: mfa },
  mfaFailed: { code: 9010, message: 'MFA_INTERDICTION_FAIL', category: mfa },
  /** There is no soft token to sign a transaction with. Listeners go by the code alone. */
  signingFailed: { code: 100001, message: 'MFA_TXN_SIGNING_FAIL', category: mfa },
  sessionEnds: { code: 2460, message: 'Session will End', category: '' },

  touchIdNotRemoved: { code: 0, message: 'TID_ERROR', category: 'DE_ENROLL_TID' },
  passwordEnabled: { code: 1, message: 'TRANSMIT_PASSWORD_ENROLLED', category: 'ENROLL_PASSWORD' },
  passwordNotEnabled: {
    code: 0,
    message: 'TRANSMIT_PASSWORD_ENROLLMENT_FAILED',
    category: 'ENROLL_PASSWORD',
  },
  passwordDisabled: { code: 1, message: 'TRANSMIT_PASSWORD_DEENROLLED', category: 'DE_ENROLL_PASSWORD' },
  passwordNotDisabled: {
    code: 0,
    message: 'TRANSMIT_PASSWORD_DEENROLL_FAILED',
    category: 'DE_ENROLL_PASSWORD',
  },

  buttonsStop: { code: 13001, message: 'stopButtonSpinner', category: 'buttonSpinners' },
  /** Extras: the overlay as `target`. */
  overlayOpened: { code: 9818, message: 'Open Overlay', category: 'Lumora' },
  overlayClosed: { code: 9819, message: 'Close Overlay', category: 'Lumora' },
  /** Extras: `source` and `destination`. */
  layoutChanged: { code: 12002, message: 'layout change', category: 'lumora' },
} as const satisfies Readonly<Record<string, Notification>>;

/** Codes whose messages are texts for the customer. Extras: the `MaintenanceMode`. */
export const maintenanceCodes = { ongoing: 1013, scheduled: 1014 } as const;

/** A design-system page gives way to its error page, whatever the message. */
export const errorPageCode = 12007;

/** What design-system pages ask of the app around them. Their category is `lumoraNotificationCodes.LUMORA.category`. */
export const lumoraNotificationCodes = {
  LUMORA: { category: lumora },
  BACKTONATIVE: 20001,
  COMMON_ERROR: 20002,
  LINKOUT_R47: 20003,
  OPEN_BOTTOMSHEET: 20004,
  CLOSE_BOTTOMSHEET: 20005,
  SHOW_WEB_VIEW: 20006,
  NAVIGATE_DASHBOARD: 20007,
  LOGOFF: 20008,
  SESSION_EXTENSION_CANCEL: 20009,
  SESSION_EXTENSION_CLOSE: 20010,
  SESSION_EXTENSION_TIMEOUT: 20011,
  ROUTER_SNAPSHOT_RESTORED: 20012,
  LUMORA_ACCESSIBILITY_ARIA_HIDDEN: 20013,
} as const;

/** Leads to the container screen that has this link key. With `takesPlace` no way leads from there back to the page. */
export const linkOutTo = (link: string, params: unknown, takesPlace?: boolean): Notification => ({
  ...lumoraNotificationCodes.LUMORA,
  code: lumoraNotificationCodes.LINKOUT_R47,
  message: 'Linkout from Engine (R47)',
  extras: { link, params, takesPlace },
});

/** Lets through only what is this notification in code, message and category. */
export const is = (known: Notification): MonoTypeOperatorFunction<Notification> =>
  filter(
    ({ code, message, category }) =>
      code === known.code && message === known.message && category === known.category,
  );
