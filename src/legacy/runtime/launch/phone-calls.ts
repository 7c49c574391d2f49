/** What the phone calls by name when something happens to the app or the device. */
import { safeMarkup } from '#base/markup';
import { lifeOfPage } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { KT } from '../../record/record';
import { isThick } from '../device/helper';
import { commonLogger, KTLLogger } from '../log/log';
import { withFamily } from '../navigation/page-families';
import { showAjaxErrorPopup } from '../page/network';
import { cancelPopup, showPopup } from '../page/popup';
import { askBank } from '../session/idle';
import { appMode, appModes } from '../session/mode';
import { tell } from './phone-app';

declare module '../../record/added-later' {
  interface AddedLater {
    IPSwitch: typeof IPSwitch;
  }
}

declare global {
  interface Window {
    availableFreeSpace?: number;
    /** The balances were open when the app went to the background: they need a fresh look at who is there. */
    isTindrelAuthenticateReq?: boolean;
  }
}

/** The bank sees the device's new address, and decides whether the session goes on. */
export const IPSwitch = { IPSwitchAjax: (): void => void askBank() };

const closeApp = (complaint: string) => (): void =>
  cancelPopup(() => {
    try {
      bridge.kettroExitApp?.();
    } catch (error) {
      commonLogger(`${complaint} ${String(error)}`);
    }
  });

const modesOfCustomers = [3, 5, 6, 7];

const isVisible = (element: Element | null) => Boolean(element?.getClientRects().length);

export const phoneCalls = {
  /** New pages are there. They come with the next load, so only what would be in the way now is put aside. */
  triggerAppUpdate(): void {
    if (KT.getIsAndroid()) tell(() => bridge.cancelFingerprint?.());
    if (document.querySelector('#commonPopup .AndroidScanPopUp')) cancelPopup();
  },

  /** The customer wants to see what the phone has told him of: offers near him. */
  makeLBOOfferCall: (offers: unknown): void =>
    withFamily('lbolanding', (family) => family.makeLBOOfferCall(offers)),

  /** The bank is down. */
  downTimeErrorDisplay(content?: string, label?: string): void {
    if (!isThick()) return showAjaxErrorPopup('', content, label);
    if (content && label) {
      return showPopup({
        popupid: 'Downtimepopup',
        scope: lifeOfPage,
        content,
        leftLabel: label,
        leftBtnFunc: closeApp('Error in showing down time scenario popup'),
      });
    }
    try {
      bridge.callNativeToShowNetworkErrorPopup?.();
    } catch (error) {
      KTLLogger.log(error);
      commonLogger('Native call for appcache completion failed in error');
    }
  },

  IPSwitchDetected(): void {
    commonLogger('IPSwitchDetected from native');
    const isWatched = isThick() && KT.getIseSignSupported()?.IPSwitchEnable === 'true';
    // In the middle of a step-up the bank hears of the address anyway.
    const isAtStepUp = isVisible(document.getElementById('mfa3Method'));
    if (isWatched && modesOfCustomers.includes(appMode()) && !isAtStepUp) KT.IPSwitch.IPSwitchAjax();
  },

  getDeviceFreeMemoryCallback(freeSpace: number): void {
    window.availableFreeSpace = freeSpace;
    if (freeSpace === 0 || !((KT.getMemoryThreshold() ?? 0) > freeSpace)) return;
    showPopup({
      popupid: 'optUpgrade',
      scope: lifeOfPage,
      content: safeMarkup(KT.getmemoryinsufficientMsg(), 'content'),
      leftLabel: KT.memoryinsuficientRegBtn() ?? KT.getOKLbl(),
      leftBtnFunc: closeApp('Error calling app close function'),
    });
  },

  /** The app is back from the background. */
  setBackgroundTindrelSessionStatus(): void {
    if (!isThick() || appMode() !== appModes.balanceView || !window.isTindrelAuthenticateReq) return;
    window.isTindrelAuthenticateReq = false;
    KT.tindrel.showBalances();
  },
};
