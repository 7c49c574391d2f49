/** Where the customer reads his push messages: the bell leads there, and the phone by the key "PNINBOX". */
export const messages = 'postlogin/pushnotification/pninbox_100';

/** Where he chooses them, for the phone under "PNSETTINGS". */
export const alertSettings = 'postlogin/pushnotification/pnsettings_200';

/** What messages are good for, with the way to turn them on. */
export const introduction = 'auth/PNSettings_050?screenName=settings_PN';

/** For whoever leads to the messages on a phone that can't get any more. */
export const loadReinstallNotice = () =>
  import('./parts/reinstall-notice').then((part) => part.ReinstallNotice);
