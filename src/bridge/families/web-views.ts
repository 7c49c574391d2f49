/** Which web view or native screen is in front, and the milestones of a session that the phone must know. */
import { callPage } from '../core/page';
import { type Operation, plugin, record } from '../core/plugin';
import { json } from '../core/read';
import { globals as screen } from './screen';

/** How the customer left a web view, and at which address. */
interface VisitedPage {
  readonly success: boolean;
  readonly url: string;
}

const native = plugin('NativeFrameworkPlugin');
const coexist = plugin('Coexist');

/** The launch page, the container's host page and the blank view: a return starts from one of them. */
const keptPages = '#kettro-launchPage, #kettro-quenlo, #kt-blank-view';

/** Takes the legacy page in front out of the document, before the customer leaves the legacy pages. */
function resetWebview(): void {
  try {
    callPage('KT.mfa.clearMFAPages');
    const front = document.querySelector(`.ui-page-active[id]:not(${keptPages})`);
    front?.dispatchEvent(new Event('pageremove'));
    front?.remove();
    if (!window.webviewTimeout) return;
    clearTimeout(window.webviewTimeout);
    window.webviewTimeout = null;
  } catch {
    // The customer leaves all the same.
  }
}

/** The operation, once the legacy page in front is gone. */
const leaving = (operation: Operation<[]>) => (): void => {
  resetWebview();
  operation();
};

const switchToContainer = coexist('switch2R47').tell();
const switchToLegacy = coexist('switch2KT').tell();
const showWebView = native('showWebView').tell();
const goBack = leaving(native('navigateBackToNative').tell());

export const globals = {
  resetWebview,
  switch2R47(): void {
    screen.setSoftInputModeAdjustNothing();
    switchToContainer();
  },
  switch2KT(): void {
    screen.setSoftInputModeAdjustResize();
    switchToLegacy();
  },
  getBundledContainerVersion: native('getContainerVersion').member<string>(),
};

export const members = {
  /** The callback does not wait for the phone: it comes when the web view is surely in front. */
  showWebView(callback?: () => void): void {
    showWebView();
    if (typeof callback === 'function') setTimeout(callback, 400);
  },
  setWebViewAsFullScreen: native('setWebViewAsFullScreen', (isFullScreen: boolean) => [isFullScreen]).tell(),
  showScreenshotWithLoader: native('showScreenshotWithLoader').member(() => true),
  hideScreenshotWithLoader: native('hideScreenshotWithLoader').member(() => true),
  openNativeWebview: native('openNativeWebview', (url: string, isTitled?: boolean) => [url, isTitled]).tell(),
  closeNativeWebview: native('closeNativeWebview').tell(),
  globalWebView: native('globalWebView', record).member(),
  r47OpenPCLIwebView: native(
    'openPCLIWebview',
    record<{ readonly url: string; readonly title: string }>,
  ).member<VisitedPage>(),
  containerLoaded: native('containerLoaded').tell(),

  startPreloginSession: native('startPreloginSession').tell(),
  clearPreloginSession: native('clearPreloginSession').tell(),
  resetPreloginSession: native('resetPreloginSession').tell(),
  sessionInterdictionDone: native('sessionInterdictionDone').tell(),
  hrtDone: native('hrtDone').tell(),
  logoffUser: leaving(native('logoffUser').tell()),
  T58LogoffwithMsg: native('logoffUserWithMsg', (type: string, message?: string) => [type, message]).tell(),
  openForceLogoutBottomSheet: native('openForceLogoutBottomSheet').tell(),
  getNPSLogoutFlag: native('getNPSLogoutFlag').member(json),
  setPwdMaxInvalidCountForcefully: native('setPwdMaxInvalidCountForcefully').tell(),
  registerForSMSAutofill: native('registerForSMSAutofill').tell(),
  unregisterForSMSAutofill: native('unregisterForSMSAutofill').tell(),

  closeView: leaving(native('navigateBackToNativeKT').tell()),
  r47QJVBack(callback?: () => void): void {
    goBack();
    if (typeof callback === 'function') callback();
  },
  performDeepDrop: leaving(native('activateDeeplink').tell()),
  removeBackgroundNativeScreen: native('removeBackgroundFragments').tell(),
  openNativeScreenWithId: native('openNativeScreen', (id: string, params?: object | string | null) => [
    id,
    params,
  ]).tell(),
  showBottomSheet: native('showErrorBottomSheet', (module: string, type: string, message?: string) => [
    module,
    type,
    message,
  ]).tell(),
  navigateBackToPayment: native('navigateBackToPayment', (payeeType: string) => [payeeType]).tell(),
  /** A legacy page by its key, where those have a web view of their own. */
  openLegacyLinkout: native('openLegacyLinkout', (key: string, extras?: object) => [key, extras]).tell(),
  openRewardsScreen: native('openRewardsScreen').tell(),
  openLMFScreen: native('openLMFScreen').tell(),
  showPortfolioTrade: native('showPortfolioTrade', (isETI: boolean) => [isETI]).tell(),
  tqnInViewAppNavigation: native('tqnInViewAppNavigation').tell(),
  replaceStolenCard: native('replaceStolenCard').tell(),
  reloadUvroView: native('reloadUvroView').tell(),
};
