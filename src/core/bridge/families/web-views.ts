/** What the phone shows beside or in place of this page. */
import type { NgZone } from '@angular/core';
import { member, promptly, r47, tell, attempt } from '../operation';

export const webViews = {
  /** A picture of the page with a loader on it hides what changes below. Answers once it is there, or gone. */
  showScreenshotWithLoader(zone: NgZone) {
    const show = promptly(member('nativePlugin.showScreenshotWithLoader'))(zone);
    const hide = promptly(member('nativePlugin.hideScreenshotWithLoader'))(zone);
    return (isShown: boolean) => (isShown ? show() : hide());
  },
  /** Brings the container's own web view to the front. Answers when it is surely there. */
  showWebView: r47<void>('nativePlugin.showWebView'),
  /** Over the phone's bars. */
  setWebViewAsFullScreen: tell('nativePlugin.setWebViewAsFullScreen'),

  /** The phone may send links from now on. */
  containerLoaded: tell('nativePlugin.containerLoaded'),

  /** The customer has given a code, which counts in the phone's own screens, too. */
  sessionInterdictionDone: tell('nativePlugin.sessionInterdictionDone'),
  /** He has confirmed that he means it. */
  hrtDone: tell('nativePlugin.hrtDone'),
  /** The phone reads the next message from the bank, and fills its code into the field that waits for one. */
  registerForSMSAutofill: tell('nativePlugin.registerForSMSAutofill'),
  unregisterForSMSAutofill: tell('nativePlugin.unregisterForSMSAutofill'),

  openNativeScreenWithId: tell('nativePlugin.openNativeScreenWithId'),
  /** A legacy page by its key, in the web view that those have then. */
  openLegacyLinkout: tell('nativePlugin.openLegacyLinkout'),
  /** Back to the native screen from which the customer came. */
  r47QJVBack: tell('nativePlugin.r47QJVBack'),
  /** Takes the legacy page in front out of the document. */
  resetWebview: tell('resetWebview'),
  logoffUser: tell('nativePlugin.logoffUser'),
  /** For prospects, who have no session of their own. */
  startPreloginSession: attempt('nativePlugin.startPreloginSession'),
  openNotificationDeeplink: attempt('nativePlugin.openNotificationDeeplink'),

  openNativeWebview: attempt('nativePlugin.openNativeWebview'),
  openPCLIwebView: member('nativePlugin.r47OpenPCLIwebView'),
  openChildBrowser: tell('r47OpenChildBrowser'),
  /** Any page, in the browser inside the app. */
  openSignOnLink: attempt('openSignOnLink'),
  /** Leaves the app. A "tel:" address will do, too. */
  openLinkInBrowser: attempt('openLinkInBrowser'),
  openAppSettings: tell('openAppSettings'),
};
