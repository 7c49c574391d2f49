/** The phone's screen around the page: splash screens, the loader, bars, the keyboard, the back button. */
import type { NgZone } from '@angular/core';
import { Observable } from 'rxjs';
import { takeBackButton } from '#bridge/back-button';
import { member, r47, tell } from '../operation';

export const screen = {
  /** Over the page, while the customer waits for the bank. */
  showTransparentLoader: tell('nativePlugin.showTransparentLoader'),
  /** Secure: the phone takes no pictures of the page. */
  applySecureFlag: tell('nativePlugin.applySecureFlag'),
  /** Colour as six hexadecimal digits. */
  setR47StatusBarchange: tell('r47StatusBarChangeBackgroundAndTextColor'),
  getStatusBarHeight: member('nativePlugin.getStatusBarHeight'),

  /** Whichever lies over the first screen: that of the container, or the one that the app has started with. */
  clearSplashScreen(zone: NgZone) {
    const clearOwn = tell('r47ClearSplashScreen')(zone);
    const clearFirst = tell('clearSplashScreen')(zone);
    return (): void => {
      clearOwn();
      clearFirst();
    };
  },
  ktClearSplashScreen: tell('clearSplashScreen'),

  /** From now on the window hears of the keyboard: "native.keyboardshow" and "native.keyboardhide". */
  initKeyboard: tell('initKeyboard'),
  keyboardClose: tell('keyboardClose'),
  keyboardDisableScroll: tell('keyboardDisableScroll'),
  /** The keyboard lies over the page, which keeps its size. */
  setSoftInputModeAdjustNothing: tell('setSoftInputModeAdjustNothing'),
  /** The bar above the keyboard of an iPhone. */
  setHideKeyboardAccessoryBar: r47('setHideKeyboardAccessoryBar'),

  /** Presses of the hardware back button. Only who subscribed last hears of them, and nothing else happens. */
  onBackPressed: (zone: NgZone) => () =>
    new Observable<void>((listener) => takeBackButton('container', () => zone.run(() => listener.next()))),
};
