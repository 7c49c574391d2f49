import { KT } from '../../record/record';
import { reloadWith } from './answers';
import { showWebViewT58, wkSettingKtToContainer } from './container';
import { latestDeepLink, lumoraDeepLinkFromKT, triggerLumoraDeepLinkEvent } from './design-system';
import { launchPageCallback } from './launch-page';
import { closeWebViewInT58, getIsT58App, nativeCustomLogInT58 } from './phone-app';
import { presignonFlowNavigation, proceedSignonFlow, redirectBackToR47, signonLoad } from './sign-on';
import { appMandatoryUpgrade, AppReqUpgradeClose, AppUpgrade, isUpgradeShown } from './upgrade';

declare module '../../record/added-later' {
  interface AddedLater {
    presignon: typeof presignon;
  }
}

let isLumoraApp = false;

export const presignon = {
  /** Set by whoever hosts the legacy pages: the design system is the app's main interface. */
  get isLumoraApp(): boolean {
    return isLumoraApp;
  },
  set isLumoraApp(value) {
    isLumoraApp = value;
  },
  get appUpgradeValue(): boolean {
    return isUpgradeShown();
  },
  get linkoutT58PageName(): string {
    return latestDeepLink();
  },
  /** The iPhones without a home button. */
  isIphone10: (): boolean => KT.getIsIphone() && screen.height >= 812,
  getIsT58App,

  launchPageCallback,
  proceedSignonFlow,
  signonLoad,
  presignonFlowNavigation,
  /** The customer chose another language: the phone says how to load the pages for it. */
  changeLangLaunchUrl: reloadWith,

  appMandatoryUpgrade,
  AppUpgrade,
  AppReqUpgradeClose,

  redirectBackToR47,
  closeWebViewInT58,
  showWebViewT58,
  wkSettingKtToContainer,
  lumoraDeepLinkFromKT,
  triggerLumoraDeepLinkEvent,
  nativeCustomLogInT58,
};
