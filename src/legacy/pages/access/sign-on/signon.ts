import { KT } from '#legacy/record/record';

declare module '#legacy/record/added-later' {
  interface Signon {
    /** Who signs on, or is signed on; empty after the sign-off. The sign-on page shows it, masked. */
    userId?: string;
    signonVariables?: { pushNativeCall: boolean };
    /** The customer had to end a session elsewhere first. The rating prompt spares him this time. */
    checkflowForAppRate?: boolean;
    /** The customer has just registered, and is about to sign on for the first time. */
    isFromRegistration?: boolean;

    /* What links of the sign-on page open. A link shows once its family has hung its function here. */
    registerLinkCall(): void;
    forgotCredLinkCall(forgotten?: 'userId' | 'password'): void;
  }
}

export const signOnPage = 'kettro-SignOn';
export const userListPage = 'kettro-rememberUserIDList';
export const languagePage = 'kettro-changeLanguage';

/** Told on the page hub each time the sign-on page is drawn: whoever has something to show there does so now. */
export const signOnDrawn = 'signonpageinit';

/** Told on the page hub once the bank has let the customer in, with its reply. */
export const signedOn = 'signedOn';

/** Told on the page hub with the bank's code for why it has not. */
export const signOnRefused = 'signOnRefused';

/** Told on the page hub with the user id of which the phone is to keep nothing. */
export const userForgotten = 'userForgotten';

/** What the families around the sign-on share. */
export const signon = (KT.signon ??= {} as typeof KT.signon);
