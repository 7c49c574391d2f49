/** What the browser does on its own: its back button, and other tabs of the app. */
import { hostPage } from '../../host/host-page';
import { getCookie } from '../../record/page-helpers';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { pages } from '../../toolkit/pages';
import { appController } from '../flow/app-controller';
import { browserFunc } from '../page/address';
import { isSignedOn } from '../session/mode';
import { endSession } from '../session/timer';
import { HomeIconClick } from './home';
import { goToSignonPage } from './sign-off';

/** Shows the sign-on page as the bank's flow brings it. */
export const startSignonFlow = (): void =>
  void appController({
    appname: 'kettro',
    pagename: 'signon',
    viewmode: 'page',
    screenName: 'ktro_common_noForm',
  });

export function signOnFlow(): void {
  if (getCookie('loggedIn') !== 'true') return startSignonFlow();
  KT.signOffdata = 'user_clicked_back_button_signOnFlow ||browserBackRefreshApi';
  void goToSignonPage();
}

export function _clearMultiTabSession(): void {
  endSession();
  KT.rememberUserIdList?.loadRememberUserData();
  KT.presignon?.presignonFlowNavigation();
}

/** Pages that stand for themselves: from one of these the back button leads home. Any other is a step of a flow. */
const standalone: ReadonlySet<string> = new Set([
  'termsAndConditions',
  'privacyUtil',
  'helpPage',
  'initPNTPage',
  'contactUs',
  'offerDashBoard',
  'gnmSettingsMenu',
  'pushdashBoard',
  'viewscheduled',
  'PopMoney',
  'PopMoneyEnroll',
  'offerSettingPage',
]);

/** The container leaves the screen empty where the address is that of a legacy page. */
const isDeserted = (key: string) => pages.activePage?.id === hostPage && key !== '' && !key.startsWith('/');

const returnFromContainer = () => (isSignedOn() ? HomeIconClick() : startSignonFlow());

/** In the app the phone has the back button, and the container changes the address, too. */
export function watchBackButton(): void {
  window.addEventListener('hashchange', () => {
    const left = browserFunc.currentHashValue;
    const key = location.hash.slice(1);
    if (key === left) return;
    browserFunc.currentHashValue = key;
    if (isThick()) {
      if (isDeserted(key)) returnFromContainer();
    } else if (browserFunc.isButtonClickedHash) browserFunc.isButtonClickedHash = false;
    else if (standalone.has(left) && isSignedOn()) HomeIconClick();
    else signOnFlow();
  });
}
