/** What the browser does on its own: its back button, and other tabs of the app. */
import { screenOwner } from '#base/screen-owner';
import { takeBackButton } from '#bridge/back-button';
import { hostPage } from '../../host/host-page';
import { getCookie } from '../../record/page-helpers';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { pages } from '../../toolkit/pages';
import { appController } from '../flow/app-controller';
import { bankStep } from '../flow/form-flow';
import { showPage } from '../flow/views';
import { browserFunc, isLegacyKey } from '../page/address';
import { leaveDialog } from '../page/dialogs';
import { isSignedOn } from '../session/mode';
import { endSession } from '../session/timer';
import { goBack, staysOnPage } from './go-back';
import { HomeIconClick, visit } from './home';
import { goToSignonPage } from './sign-off';

/** Shows the sign-on page as the bank's flow brings it. In the phone's own app that page is the app's. */
export function startSignonFlow(): void {
  if (KT.presignon.getIsT58App()) KT.presignon.closeWebViewInT58();
  else signOnAsKnown();
}

/** For whoever has just learned a part of his user id: this page knows all of it, and the app's doesn't. */
export function signOnAsKnown(): void {
  void appController({
    ...bankStep('signon/ktro_common_noForm', '', {}),
    appname: 'kettro',
    viewmode: 'page',
    callback: () => showPage('kettro-SignOn'),
  });
}

/** Another tab may have taken the cookie along as its customer made way for this one. */
export function signOnFlow(): void {
  if (getCookie('loggedIn') !== 'true' && !isSignedOn()) return startSignonFlow();
  KT.signOffdata = 'user_clicked_back_button_signOnFlow ||browserBackRefreshApi';
  void goToSignonPage();
}

export function _clearMultiTabSession(): void {
  endSession('takenOver');
  KT.rememberUserIdList.loadRememberUserData();
  KT.presignon.presignonFlowNavigation();
}

/** The first of the legacy pages for whoever is there. */
export const returnFromContainer = (): void => (isSignedOn() ? HomeIconClick() : startSignonFlow());

export function watchBackButton(): void {
  takeBackButton('legacy', () => goBack() || history.back());
  // The container's router changes the address without an event: whoever goes back comes from one of its routes.
  screenOwner.onChange(() => {
    if (screenOwner.showsContainer) browserFunc.currentHashValue = '/';
  });
  keepRoads();
  window.addEventListener('hashchange', () => {
    const left = browserFunc.currentHashValue;
    const key = location.hash.slice(1);
    if (key === left) return;
    if (isThick()) return followInApp(left, key);
    // Whoever goes back from a list or a question over the page wants to stay there.
    if (!browserFunc.isButtonClickedHash && leaveDialog()) return browserFunc.setHashValue(left);
    browserFunc.currentHashValue = key;
    if (browserFunc.isButtonClickedHash) browserFunc.isButtonClickedHash = false;
    // Only whoever goes back from the first of his pages leaves.
    else if (left !== 'accsummary' && isSignedOn()) HomeIconClick();
    else signOnFlow();
  });
}

/**
 * The steps of a page share one address, and behind that may lie a screen of the container. Its router, which has come
 * to the window later, must not hear of a step back: it would take the screen, and end the road.
 */
function keepRoads(): void {
  let isKept = false;
  window.addEventListener('popstate', (event) => {
    const { currentHashValue: left, isButtonClickedHash } = browserFunc;
    const key = location.hash.slice(1);
    if (key === left || isLegacyKey(key) || isButtonClickedHash) return;
    if (!isThick() || screenOwner.current !== 'legacy' || !staysOnPage()) return;
    event.stopImmediatePropagation();
    isKept = true;
    history.pushState(null, '', `#${left}`);
    goBack();
  });
  window.addEventListener('hashchange', (event) => {
    if (isKept) event.stopImmediatePropagation();
    isKept = false;
  });
}

/** In the app the container changes the address, too, and takes the screen at its own routes. */
function followInApp(left: string, key: string): void {
  const isBack = isLegacyKey(key) && screenOwner.current === 'legacy' && !browserFunc.isButtonClickedHash;
  if (isBack && goBack()) {
    // Where the page stays, so does its address: else the next press would leave the app.
    if (browserFunc.currentHashValue !== left) return;
    if (isLegacyKey(left)) browserFunc.setHashValue(left);
    else history.pushState(null, '', `#${left}`);
    return;
  }
  Object.assign(browserFunc, { currentHashValue: key, isButtonClickedHash: false });
  // The sign-on page doesn't lead back into what a visitor has finished before it: he leaves that behind at once.
  if (isBack) return history.back();
  if (!isLegacyKey(key) || pages.activePage?.id !== hostPage) return;
  // He has been at home here before a page of the design system led him to others.
  if (key === 'accsummary') visit().isFromLumora = false;
  // The container leaves the screen empty here. Of the legacy pages, only the first one outlasts the way to it.
  if (KT.isLumoraBinary && key !== 'accsummary') location.replace('#/qjvapp');
  else returnFromContainer();
}
