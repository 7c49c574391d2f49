import { safeMarkup } from '#base/markup';
import { lifeOfPage } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { SiteCatalystAPI } from '../analytics/analytics';
import { firstTags } from '../analytics/first-tags';
import { nativeCallForChildNewBrowser } from '../device/links';
import { cancelPopup, showPopup } from '../page/popup';
import { commonTexts } from '../texts';
import { getIsT58App, tell } from './phone-app';

let isShown = false;

/** The customer has been told that he needs a newer app. */
export const isUpgradeShown = (): boolean => isShown;

/** Tells the customer, once, that he needs a newer app. */
export function appMandatoryUpgrade(): void {
  if (getIsT58App()) return;
  SiteCatalystAPI.addToSiteCatalyst(firstTags.requiredUpgrade);
  if (isShown) return;
  isShown = true;
  showPopup({
    popupid: 'optUpgrade',
    scope: lifeOfPage,
    heading: KT.reqUpgradeHeader(),
    content: safeMarkup(KT.getAppUpgradeMsg(), 'content'),
    leftLabel: KT.reqUpgradeOkBttn() ?? KT.getOKLbl(),
    leftBtnFunc: () => cancelPopup(AppReqUpgradeClose),
    rightLabel: KT.reqUpgradeContent(),
    rightBtnFunc: AppUpgrade,
    closeFunc: () => cancelPopup(AppReqUpgradeClose),
  });
}

/** Without the update there is nothing to go on with: the bank takes no sign-on from this app any more. */
export const AppReqUpgradeClose = (): void => tell(() => bridge.kettroExitApp?.());

/** Opens the app's page in its store. */
export function AppUpgrade(event?: Event): void {
  event?.preventDefault();
  const isApp = KT.getIsThin() === 'false';
  if (KT.getIsAndroid() && isApp) openStore(commonTexts.playStore, KT.getAndroidAppStoreUrl());
  else if (KT.getIsIphone() && isApp) openStore(commonTexts.appStore, KT.getIosAppStoreUrl());
  else if (KT.getIsWindowsWrapper()) location.assign(KT.getWindowsAppStoreUrl() ?? '');
}

const openStore = (title: string, address = ''): void => nativeCallForChildNewBrowser(title, address);
