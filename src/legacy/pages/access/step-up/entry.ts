import { setGlobals } from '#base/page-globals';
import { addGlobals, extendRecord } from '#legacy/record/record';
import { membersOnDemand, onDemand } from '#legacy/runtime/page/on-demand';
import { addTemplates } from '#legacy/toolkit/templates';
import { mfaPage } from './cover';
import { addForms } from './form';
import type { MfaReply } from './reply';
import { askOn, clearMFAPages, mfaFadeOutActivePage, mfaUserFlowChecks, state } from './router';
import shell from './templates/shell.hbs';
import { digipassRwd, receivers } from './signing';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    /**
     * Asks the customer for a further proof of identity when the bank wants one before a flow goes on:
     *
     *     callback: (reply) => KT.mfa.mfaUserFlowChecks(reply, { goOn: showAccounts }),
     */
    mfa: typeof mfa;
    /** The last reply that asked for a proof. */
    getmfaUserFlowResponse(): MfaReply | undefined;
  }
}

/** Most customers never see the pages, which load when they are first needed. */
const load = () => import('./pages');
type Pages = Awaited<ReturnType<typeof load>>;
const withPages = onDemand(load);

/** Members that belong to the pages. */
const members = [
  'ajaxAuthentication',
  'otpEntryContinueClick',
  'otpGenerateFailure',
  'otpGenerateSuccess',
  'showCyota',
] as const satisfies readonly (keyof Pages)[];

const mfa = {
  ...membersOnDemand(withPages, members),
  ...receivers,
  /** Lasts for as long as the bank waits for its proof. */
  challengeScope: () => state().challenge?.scope,
  clearMFAPages,
  mfaFadeOutActivePage,
  mfaUserFlowChecks,
  /** The page that the last challenge interrupted. */
  prevMfaInterdictedPage: '',
  /** The sign-on under way leads to the details of an account. */
  accountDeepDrop: false,
};

askOn(withPages);
addForms();
addTemplates({ [mfaPage]: shell });

extendRecord({
  mfa,
  digipassRwd,
  DigiPass: { isRwdOnTransmit: false },
  getmfaUserFlowResponse: () => state().lastReply,
});

declare global {
  interface Window {
    /** Codes are sent as soon as they are complete. */
    autoSubmit?: boolean;
    /** All pages that ask, for whoever takes them out. */
    mfaPages?: { readonly all: { remove(): void } };
  }
}

setGlobals({ autoSubmit: false, mfaPages: { all: { remove: clearMFAPages } } });
addGlobals({ deeplinkMFA: false });
