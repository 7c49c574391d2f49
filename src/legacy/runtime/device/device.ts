import { onOutsideLink } from '#base/markup';
import { bridge } from '#bridge/bridge';
import { deleteCookie, getCookie, setCookie } from '../../record/page-helpers';
import { isCameraAvailableCallback } from './camera';
import { deleteCookieWithDomain } from './cookies';
import { pdfDownloadUtil } from './documents';
import {
  deviceHelper,
  getDeviceVisibleHeight,
  getIOSversion,
  isThick,
  ktCommonElements,
  transMenuOrientationScroll,
} from './helper';
import { nativeCallForChildBrowser, nativeCallForChildNewBrowser } from './links';
import { getCurrLatLng, setGeoLocationService } from './position';

declare module '../../record/added-later' {
  interface Util {
    getCookie: typeof getCookie;
    deleteCookie: typeof deleteCookie;
    deleteCookieWithDomain: typeof deleteCookieWithDomain;
    getCurrLatLng: typeof getCurrLatLng;
    getDeviceVisibleHeight: typeof getDeviceVisibleHeight;
    getIOSversion: typeof getIOSversion;
    nativeCallForChildBrowser: typeof nativeCallForChildBrowser;
    nativeCallForChildNewBrowser: typeof nativeCallForChildNewBrowser;
    pdfDownloadUtil: typeof pdfDownloadUtil;
    removeSplashScreen: typeof removeSplashScreen;
    setCookie: typeof setCookie;
  }
}

const removeSplashScreen = (): void => bridge.clearSplashScreen?.();

onOutsideLink(nativeCallForChildBrowser);

export const record = {
  deviceHelper,
  common: { ktCommonElements, transMenuOrientationScroll },
  util: {
    getCookie,
    deleteCookie,
    deleteCookieWithDomain,
    getCurrLatLng,
    getDeviceVisibleHeight,
    getIOSversion,
    nativeCallForChildBrowser,
    nativeCallForChildNewBrowser,
    pdfDownloadUtil,
    removeSplashScreen,
    setCookie,
  },
};

export const globals = {
  isThick: isThick(),
  isCameraAvailableCallback,
  setGeoLocationService,
};
