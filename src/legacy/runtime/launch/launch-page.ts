/** What happens when the legacy pages start, before any of them shows. */
import { local } from '#base/storage';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { createSiteCatalystAPI } from '../analytics/analytics';
import { isThick } from '../device/helper';
import { deepLinkInitiation } from '../links/deep-links';
import { commonLogger, KTLLogger } from '../log/log';
import { goToSignonPage } from '../navigation/sign-off';
import { isLegacyKey } from '../page/address';
import { signOffAtBank } from '../session/bank';
import { isSignedOn } from '../session/mode';
import { getIsT58App, tell } from './phone-app';
import { isTmxNewFlow } from './profiling';
import { presignonFlowNavigation } from './sign-on';

declare module '../../record/added-later' {
  interface AddedLater {
    /** 1: nothing needs the phone's splash screen any more. */
    isRemoveSplashScreen?: number;
    onNativeReady: typeof onNativeReady;
  }
  interface CommonMethods {
    generateSId: typeof generateSId;
  }
}

/** Runs once, when the launch page first shows. The rest follows in `launchPageCallback`. */
export function launch(): void {
  chooseImages();
  nameVisit();
  createSiteCatalystAPI();
  tell(() => bridge.getAppVersion?.());
  tell(() => bridge.passPushDeepDropParam?.(KT.getpushDeepDropParam()));
  tell(() => bridge.storePushMessageConfigFlags?.(KT.getPushNotiStorageConfigs() ?? {}));
  if (KT.getTmxNewFlow() === 'true' && isTmxNewFlow()) tell(() => bridge.generateSessionUUID?.());
  void signOffAtBank();
  KT.encrypt.checkEncryptValues(true);
}

/** Pages that are kept on the phone have pictures of their own; very old phones can't show those of the others. */
function chooseImages(): void {
  const version = Number.parseFloat(/android.([\d.]+)/i.exec(navigator.userAgent)?.[1] ?? '');
  const isKept = Boolean(local.getItem('cacheFlag')) && KT.getIsbundleImageLoad() !== 'true';
  if (!isThick() || (version > 0 && version <= 2.3) || isKept)
    document.body.classList.replace('bundle', 'appcache');
}

/** A load that only brought newer pages belongs to the visit before it. */
function nameVisit(): void {
  try {
    if (local.getItem('sidRefreshFlag')) local.removeItem('sidRefreshFlag');
    else local.setItem('uniqueSid', generateSId());
  } catch (error) {
    KTLLogger.log(error);
  }
}

export const generateSId = (): string => crypto.randomUUID();

/**
 * The first key exchange is over, well or not. Customers begin in the container, unless there is none, in browser
 * mode, or the address is that of a legacy page ("#signon") or a deep link ("#DP-..."): then they sign on here.
 */
export function launchPageCallback(): void {
  const key = location.hash.slice(1);
  if ((isThick() && !isLegacyKey(key)) || getIsT58App()) return;
  if (KT.isLumoraBinary) {
    // A reload in a legacy page: the container, which is the main app, would leave that address empty.
    if (isLegacyKey(key)) location.replace(isSignedOn() ? '#/qjvapp' : '#/');
    return deepLinkInitiation(key);
  }
  if (isSignedOn()) {
    // The bank still knows the customer, but these pages have forgotten him.
    KT.signOffdata = 'user_clicked_back_button_signOnFlow ||browserBackRefreshApi';
    void goToSignonPage();
  } else presignonFlowNavigation();
  deepLinkInitiation(key);
  KT.isRemoveSplashScreen = 1;
  onNativeReady();
}

export function onNativeReady(): void {
  if (KT.isRemoveSplashScreen !== 1) return;
  tell(() => bridge.clearSplashScreen?.());
  commonLogger('The splash screen is gone');
}
