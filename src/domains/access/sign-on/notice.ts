import type { AppStore } from '#core/stores/app-store';
import type { Content } from './texts';

export interface Notice {
  readonly header: string;
  readonly message: string;
}

declare module '#core/stores/values' {
  interface VisitorValues {
    /** What the last screen has to say on the sign-on page. */
    signOnNotice: Notice;
    /** The bank has just told a customer who had forgotten it: the sign-on page begins with it. */
    foundUserId: string;
  }
}

/** Why the customer is asked to sign on. */
export function noticeIn(store: AppStore, texts: Content['signOn']): Notice | undefined {
  if (store.getVistStore('accountLocked_MFA'))
    return {
      header: texts.Hdr_AccountLocked,
      message: store.getVistStore('accountLocked_MfaMsg') || texts.Txt_AccountLocked,
    };
  if (store.getVistStore('sessionExpired'))
    return {
      header: texts.Hdr_SessionExpired,
      message: store.getGlobalConfig().functionsEligible.isEMEA
        ? texts.Txt_SessionExpiredEMEA
        : texts.Txt_SessionExpired,
    };
  return store.getVistStore('signOnNotice');
}

/** It is said once. */
export function dropNotice(store: AppStore): void {
  store.addVistStore('signOnNotice');
  store.addVistStore('foundUserId');
  if (!store.getVistStore('sessionExpired')) return;
  store.addVistStore('sessionExpired', false);
  store.addVistStore('accountLocked_MFA', false);
  store.addVistStore('accountLocked_MfaMsg', '');
}
