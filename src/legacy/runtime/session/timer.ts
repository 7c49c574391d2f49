import { safeMarkup } from '#base/markup';
import { session, type SessionEnd } from '#base/session';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { commonLogger } from '../log/log';
import { loadSplitMinJS } from '../page/bundles';
import { cancelPopup, showPopup } from '../page/popup';
import { clearProfile, customerProfile, updateCProfile } from '../profile/profile';
import { asRefreshAjax, type Summary } from '../profile/refresh';
import { signOffAtBank } from './bank';
import { tellWhoSignedOn } from './customer-tags';
import { forgetCustomer } from './forget';
import { restartCount, startTimer, stopTimer } from './idle';
import { appMode, appModes, forgetStored, setAppMode } from './mode';
import { sessionState } from './state';
import { claimTab } from './tabs';

export const sessionTimer = {
  /** Stops the timer: someone else looks after the session, or there is none. */
  sessionTimeoutOpts: (_action: 'destroy'): void => stopTimer(),
  uiSessionTimerReset: restartCount,
};

session.onEverySignOn(() => {
  // The session storage outlives a reload, after which somebody else may sign on.
  const stored = customerProfile();
  if (stored && session.isOfAnother(stored.customerID)) forgetStored();
  setAppMode(appModes.signedOn);
});

session.onEveryEnd((end) => {
  forgetCustomer(end);
  if (end.by !== 'legacy') return;
  void signOffAtBank();
  if (end.reason === 'timeOut' || end.reason === 'endedByBank') tellWhyOver(awayForTooLong());
});

/** Begins the session of the customer whose sign-on the bank has accepted with this reply. */
export function startSession(reply: Summary): void {
  const cameFromBalanceView = appMode() === appModes.balanceView;
  session.signOn(reply.customerID);
  clearProfile();
  updateCProfile(reply, 'signon');
  tellWhoSignedOn(cameFromBalanceView);
  claimTab();
  KT.util.homePageVal = pages.activePage?.id === 'kettro-accountDetails' ? 'AccountDetail' : '';
  startTimer(() => endSession('timeOut'));
  // What the customer opens next comes meanwhile; whoever needs it now asks for it again.
  void loadSplitMinJS('postSignon')
    .then(() => loadSplitMinJS('postloginLoggedin'))
    .catch(commonLogger);
}

/**
 * A customer who signed on in the container comes here without his profile; to a visitor the bank sends none.
 * Answers whether there is a customer, and fails where the bank can't be asked.
 */
export async function takeUpSession(): Promise<boolean> {
  if (session.state === 'signOffUnheard' || session.state === 'signingOn') return false;
  const known = sessionState.getSessionEnabled() ? customerProfile() : undefined;
  if (known?.accountClusters) return true;
  // The bank may leave out the list of a customer who has no accounts.
  const reply: Summary = { accountClusters: [], ...(await asRefreshAjax()) };
  const isCustomer = reply.status === 'success';
  if (known) {
    if (!isCustomer) throw new Error(`The bank keeps his accounts back: ${reply.errorCode}`);
    addAccounts(reply);
  } else if (isCustomer) startSession(reply);
  return isCustomer;
}

/** The bank may say no more to a sign-on than that the customer is in. */
function addAccounts(reply: Summary): void {
  updateCProfile(reply, 'accounts');
  tellWhoSignedOn();
}

/** Ends the session in all generations, and at the bank as soon as it can be reached. */
export const endSession = (reason: SessionEnd['reason']): void => session.end({ reason, by: 'legacy' });

interface Notice {
  readonly header?: string;
  readonly content?: string;
  readonly okLabel?: string;
}

/** For a customer who didn't end his session himself. */
export const tellWhyOver = ({ header, content, okLabel = KT.getOKLbl() }: Notice): void =>
  showPopup({
    popupid: 'sessionOver',
    heading: header,
    content: safeMarkup(content, 'content'),
    leftLabel: okLabel,
    leftBtnFunc: () => cancelPopup(() => void KT.globalNav.goToSignonPage()),
  });

const awayForTooLong = (): Notice => ({
  header: KT.timeOutHeader(),
  content: KT.timeoutContent(),
  ...(!navigator.onLine && KT.getSessionExpireNoConnectivityValues()),
});
