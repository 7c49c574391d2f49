import { safeMarkup } from '#base/markup';
import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { SiteCatalystAPI } from '../analytics/analytics';
import { commonLogger } from '../log/log';
import { loadSplitMinJS } from '../page/bundles';
import { cancelPopup, showPopup } from '../page/popup';
import { clearProfile, updateCProfile } from '../profile/profile';
import { signOffAtBank } from './bank';
import { restartCount, startTimer, stopTimer } from './idle';
import { appModes, setAppMode } from './mode';
import { claimTab, releaseTab } from './tabs';

export const sessionTimer = {
  /** Stops the timer: someone else looks after the session, or there is none. */
  sessionTimeoutOpts: (_action: 'destroy'): void => stopTimer(),
  uiSessionTimerReset: restartCount,
};

/** Pages that belong to no customer. */
const lasting = '#kettro-launchPage, #kettro-quenlo, #kt-blank-view';

/** Begins the session of the customer whose sign-on the bank has accepted with this reply. */
export function startSession(reply: FlowReply): void {
  clearProfile();
  updateCProfile(reply, 'signon');
  setAppMode(appModes.signedOn);
  claimTab();
  if (KT.util) KT.util.homePageVal = pages.activePage?.id === 'kettro-accountDetails' ? 'AccountDetail' : '';
  startTimer(() => closeSession(awayForTooLong()));
  // What the customer opens next comes meanwhile; whoever needs it now asks for it again.
  void loadSplitMinJS('postSignon')
    .then(() => loadSplitMinJS('postloginLoggedin'))
    .catch(commonLogger);
}

/** Ends the session on this side and leaves nothing of the customer's. The bank has to be told, too. */
export function endSession(): void {
  stopTimer();
  clearProfile();
  setAppMode(appModes.beforeSignOn);
  releaseTab();
  SiteCatalystAPI.resetSitecatalystObjects();
  KT.util?.menuItemsUpdate?.('clear');
  KT.getR47Flow?.().sessionExpired();
  KT.getR47Flow?.().renderBlankView();
  document.querySelectorAll(`[data-role='page']:not(${lasting})`).forEach(pages.remove);
}

interface Notice {
  readonly header?: string;
  readonly content?: string;
  readonly okLabel?: string;
}

/** Ends a session that the customer didn't end, and tells him why. */
export function closeSession({ header, content = '', okLabel = KT.getOKLbl() }: Notice): void {
  void signOffAtBank();
  endSession();
  showPopup({
    popupid: 'sessionOver',
    heading: header,
    content: safeMarkup(content, 'content'),
    leftLabel: okLabel,
    leftBtnFunc: () => cancelPopup(() => void KT.globalNav?.goToSignonPage?.()),
  });
}

const awayForTooLong = (): Notice =>
  (!navigator.onLine && KT.getSessionExpireNoConnectivityValues()) || {
    header: KT.timeOutHeader(),
    content: KT.timeoutContent(),
  };
