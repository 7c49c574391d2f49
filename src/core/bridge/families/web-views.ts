/** What the phone shows beside or in place of this page. */
import type { NgZone } from '@angular/core';
import type { Visitor } from '#bridge/families/browsers';
import { member, r47, tell, told } from '../operation';

/** How the customer left a web view, and at which address. */
export interface VisitedPage {
  readonly success: boolean;
  readonly url: string;
}

export const webViews = {
  /** A picture of the page with a loader on it hides what changes below. Answers once it is there, or gone. */
  showScreenshotWithLoader(zone: NgZone) {
    const show = member<true>('nativePlugin.showScreenshotWithLoader')(zone);
    const hide = member<true>('nativePlugin.hideScreenshotWithLoader')(zone);
    return (isShown: boolean) => (isShown ? show() : hide());
  },
  /** Brings the container's own web view to the front. Answers when it is surely there. */
  showWebView: r47<void>('nativePlugin.showWebView'),
  /** Over the phone's bars. */
  setWebViewAsFullScreen: tell<[isFullScreen: boolean]>('nativePlugin.setWebViewAsFullScreen'),

  openNativeScreenWithId: tell<[id: string, parameters?: object | string | null]>(
    'nativePlugin.openNativeScreenWithId',
  ),
  /** Back to the native screen from which the customer came. */
  r47QJVBack: tell('nativePlugin.r47QJVBack'),
  logoffUser: tell('nativePlugin.logoffUser'),
  /** For prospects, who have no session of their own. */
  startPreloginSession: told('nativePlugin.startPreloginSession'),
  openNotificationDeeplink: told<[notification: unknown]>('nativePlugin.openNotificationDeeplink'),

  openNativeWebview: told<[url: string]>('nativePlugin.openNativeWebview'),
  openPCLIwebView: member<VisitedPage, [page: { readonly url: string; readonly title: string }]>(
    'nativePlugin.r47OpenPCLIwebView',
  ),
  openChildBrowser: tell<[url: string, title: string, visitor: Visitor]>('r47OpenChildBrowser'),
  /** Leaves the app. A "tel:" address will do, too. */
  openLinkInBrowser: told<[url: string]>('openLinkInBrowser'),
  openAppSettings: tell('openAppSettings'),
};
