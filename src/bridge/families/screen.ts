/** What belongs to the phone of the screen: splash screens, loaders, bars, the keyboard, the secure flag. */
import { plugin } from '../core/plugin';
import { json } from '../core/read';
import { orElse, to } from '../core/receivers';
import { reentered } from '../core/zone';

const legacySplash = plugin('CustomSplashScreen');
const splash = plugin('R47CustomSplashScreen');
const loader = plugin('UICustomLoader');
const statusBar = plugin('StatusBar');
const keyboard = plugin('R47KeyboardPlugin');
const native = plugin('NativeFrameworkPlugin');

const hideLegacySplash = legacySplash('hide', (animated?: boolean) => [animated]).r47First();
const showLegacySplash = splash('showKT', (animated?: boolean) => [animated]).r47First();
const hideSplash = splash('hide', (animated?: boolean) => [String(animated || false)]).r47First();
const showSplash = splash('showR47', (animated?: boolean) => [animated]).r47First();
const reportCacheReady = plugin('AppUtilsPlugin')('updateCacheReady').legacy(to('reloadCacheUpdate'));

const soon =
  <Given extends unknown[]>(operation: (...given: Given) => void) =>
  (...given: Given): void =>
    void setTimeout(() => {
      try {
        operation(...given);
      } catch {
        // The caller has gone on by now, and where there is no phone there is no splash either.
      }
    }, 100);

const hideLegacySplashSoon = soon(hideLegacySplash);

/** The keyboard's messages: "S" and its height when it opens, "H" when it closes. */
function announceKeyboard(message: string): void {
  const opened = { keyboardHeight: Number(message.slice(1)) };
  if (message.startsWith('S'))
    for (const name of ['native.keyboardshow', 'native.showkeyboard'])
      window.dispatchEvent(Object.assign(new Event(name), opened));
  if (message.startsWith('H'))
    for (const name of ['native.keyboardhide', 'native.hidekeyboard']) window.dispatchEvent(new Event(name));
}

export const globals = {
  /** A page that must not hide it reports its cache instead, and the phone may reload the page. */
  clearSplashScreen(...given: Parameters<typeof hideLegacySplash>): void {
    const hide = () => hideLegacySplashSoon(...given);
    if (window.hideSplashScreen === false) orElse(reportCacheReady, hide)();
    else hide();
  },
  displaySplashScreen: (_unused?: unknown, ...given: Parameters<typeof showLegacySplash>): void =>
    orElse(showLegacySplash, showLegacySplash)(...given),
  r47ClearSplashScreen: soon(hideSplash),
  r47DisplaySplashScreen: orElse(showSplash, showSplash),
  appCacheCompleted: plugin('CheckCache')('cache').tell(),
  appCacheVersionUpdate: reportCacheReady,

  showUILoader: loader('showUILoader').tell(),
  hideUILoader: loader('hideUILoader').tell(),

  r47StatusBarChangeBackgroundAndTextColor: statusBar(
    'changeStatusBarBackgroundAndTextColor',
    (background: string, text: 'light' | 'dark') => [background, text],
  ).tell(),
  r47GetStatusBarBackgroundAndTextColor: reentered(statusBar('getStatusBarBackgroundAndTextColor').r47()),
  r47HideNavigationBar: statusBar('hideNavigationBar').tell(),
  r47ShowNavigationBar: statusBar('showNavigationBar').tell(),
  r47IsNavigationBarHide: reentered(statusBar('isNavigationBarHide').r47()),

  /** From now on the window hears of the keyboard. */
  initKeyboard: () => reentered(keyboard('init').r47<string>())(announceKeyboard),
  keyboardDisableScroll: keyboard('disableScroll', (isDisabled: boolean) => [isDisabled]).tell(),
  keyboardClose: keyboard('close').tell(),
  /** The bar above the keyboard of an iPhone. */
  setHideKeyboardAccessoryBar: keyboard('hideAccessoryBar', (isHidden: 'true' | 'false') => [isHidden]).r47(),
  setSoftInputModeAdjustResize: keyboard('setSoftInputModeAdjustResize').tell(),
  setSoftInputModeAdjustNothing: keyboard('setSoftInputModeAdjustNothing').tell(),
};

export const members = {
  clearR47CoreSplashScreen: native('clearR47CoreSplashScreen').tell(),
  showTransparentLoader: native('showTransparentLoader', (isShown: boolean) => [isShown]).tell(),
  getStatusBarHeight: native('getStatusBarHeight').member(json<{ readonly statusBarHeight: number }>),

  /** Each press of the hardware back button calls back, and does nothing else until the page lets go of it. */
  registerForBackPress: native('registerForBackPress').member(),
  unregisterForBackPress: native('unregisterForBackPress').tell(),

  disableScreenshot: native('disableScreenshot', (isDisabled: boolean) => [isDisabled]).tell(),
  applySecureFlag: native('isSecure', (isSecure: boolean) => [isSecure]).tell(),
};
