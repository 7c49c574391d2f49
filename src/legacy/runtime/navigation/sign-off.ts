import { safeMarkup } from '#base/markup';
import { nextPage } from '#base/next-page';
import { setGlobals } from '#base/page-globals';
import { session } from '#base/session';
import { local } from '#base/storage';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { CallFailure } from '../calls/failure';
import { deviceHelper, isThick } from '../device/helper';
import { openPage } from '../flow/views';
import { commonLogger } from '../log/log';
import { loadSplitMinJS } from '../page/bundles';
import { blockPage, unblockUI } from '../page/loader';
import { cancelPopup, showPopup } from '../page/popup';
import { userId } from '../profile/profile';
import { signOffAtBank } from '../session/bank';
import { isSignedOn } from '../session/mode';
import { endSession } from '../session/timer';
import { commonTexts } from '../texts';
import { withFamily } from './page-families';

declare module '../../record/added-later' {
  interface AddedLater {
    /** Why the customer is about to be signed off: the reason, "||" and the function that knows it. */
    signOffdata?: string;
  }
}

/** Asks whether to sign off. */
export function showSignoffPopup(): void {
  const texts = KT.getSignoffPopupValues();
  showPopup({
    popupid: 'signout',
    heading: texts?.header,
    content: safeMarkup(texts?.content ?? commonTexts.confirmSignOff, 'content'),
    leftLabel: texts?.cancelLabel ?? commonTexts.cancel,
    leftBtnFunc: cancel_sign_off,
    rightLabel: texts?.okLabel ?? commonTexts.signOff,
    rightBtnFunc: () => cancelPopup(() => void leave()),
    closeFunc: cancel_sign_off,
  });
}

/** Whoever sees his balances without a sign-on is led to them, unless the phone's own app comes next. */
const leave = () =>
  KT.tindrel.isEnrolled() && !KT.presignon.getIsT58App() ? KT.tindrel.tindrelLogout() : signoffCall();

/** The customer stays, on the page where he was. */
export function cancel_sign_off(): void {
  cancelPopup();
  pages.activePage ??= document.getElementById(window.prePage);
  commonLogger('Cancel Sign Off clicked');
  document.body.classList.remove('blockOverflow');
  unblockUI();
}

/** Signs the customer off, here at once and at the bank, then shows the sign-on page. */
export function signoffCall(): Promise<void> {
  return signOff(openSignonPage);
}

/** Signs the customer off, here at once and at the bank, before the caller leads him on. */
export async function signOff(leadOn: () => unknown): Promise<void> {
  endSession('signOff');
  // The sign-on page asks the bank who is signed on, so it has to come later.
  if (await onTheWay(signOffAtBank())) {
    await leadOn();
    return;
  }
  unblockUI();
  showPopup({
    popupid: 'signoffUnheard',
    content: commonTexts.signOffNotHeard,
    leftLabel: KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(() => void openSignonPage()),
  });
}

/** Leaves for the sign-on page; whoever is signed on is signed off. `KT.signOffdata` says why. */
export function goToSignonPage(): Promise<void> {
  commonLogger(`Leaving for the sign-on page: ${KT.signOffdata}`);
  if (session.state === 'signingOn') endSession('abandoned');
  return isSignedOn() ? signoffCall() : openSignonPage();
}

/** Whoever has nothing but cards signs on in the container, where the market wants it so. */
const signsOnInContainer = () =>
  isThick() && KT.getEnableCOToggle() === 'true' && local.getItem('customerType') === 'CO';

/** Covers the page meanwhile. Whoever a link leads elsewhere stays there: no sign-on page follows him. */
function onTheWay<Result>(work: Promise<Result>): Promise<Result> {
  const { scope } = nextPage;
  blockPage();
  const isOver = scope.onEnd(unblockUI);
  return scope.during(work.finally(isOver));
}

/** In the phone's own app the sign-on page is the app's. */
export async function openSignonPage(transition = deviceHelper.getFadeTransition()): Promise<void> {
  if (KT.presignon.getIsT58App()) return KT.presignon.closeWebViewInT58();
  if (signsOnInContainer()) {
    unblockUI();
    return KT.presignon.redirectBackToR47('r47SignonPage');
  }
  try {
    // A customer who signed on in the container comes here without the pages around sign-on.
    await onTheWay(loadSplitMinJS('signon'));
    await openPage('QVJ/signon/signon.action', { transition });
  } catch (error) {
    // Where the bank has lost all that it knew of this browser, only a new page makes itself known to it.
    const isUnknown = error instanceof CallFailure && error.status === 401;
    showPopup({
      popupid: 'noSignonPage',
      content: safeMarkup(KT.getConnectivityErrorMsg(), 'content'),
      leftLabel: KT.TryAgainLabel() ?? KT.getOKLbl(),
      leftBtnFunc: () => cancelPopup(isUnknown ? () => location.reload() : () => void openSignonPage()),
    });
  } finally {
    unblockUI();
  }
}

export async function feedbackAndsignoff(): Promise<void> {
  KT.signOffdata = 'User_Feedback_clicked_signedoff||feedbackAndsignoff';
  const leaver = userId();
  const left = goToSignonPage();
  // For what follows the session: its end has just taken back whatever was set before.
  setGlobals({ isFeedBackClicked: true, navigationFlag: true, feedbackInd: true });
  KT.touchID.retrieveTouchIDItemCallbackScenaroID = 'signoff';
  withFamily('opinionLab', (opinionLab) => {
    opinionLab.setNavigationFeedback('feedbackCountFlag', 'true', leaver);
    opinionLab.getOpinionlabUrl(true);
  });
  KT.pntTabSelector = '';
  await left;
}
