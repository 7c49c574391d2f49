import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { pages } from '../../toolkit/pages';
import { isThick } from '../device/helper';
import { commonLogger } from '../log/log';
import { showAjaxErrorPopup, showNetErrPopup } from '../page/network';

/** Tells the customer of a page that didn't come. While the app still starts, the phone does. */
export function tellOfMissingPage(): void {
  try {
    const isStarting = !pages.activePage || pages.activePage.id === 'kettro-launchPage';
    if (!KT.isRemoveSplashScreen && isStarting) {
      if (isThick()) bridge.callNativeToShowNetworkErrorPopup?.();
    } else {
      if (navigator.onLine) showAjaxErrorPopup('', KT.getHttp404ErrorMsg());
      else showNetErrPopup();
      commonLogger('Changepage Element not found.');
    }
  } catch (error) {
    commonLogger(`${String(error)} Changepage Error`);
  }
  commonLogger('pagechangefailed');
}
