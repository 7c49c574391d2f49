/** A browser has no splash screen, no keyboard over the page and no bars of the phone's: it only remembers. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/screen';
import { accept } from '../accept';
import { showWaiting } from '../sheet';

const never = () => new Promise<never>(() => {});

let barColours: readonly string[] = ['FFFFFF', 'dark'];
let isNavigationBarHidden = false;

export const screen: Answers<typeof globals & typeof members> = {
  ...accept(
    'CheckCache.cache',
    'CustomSplashScreen.hide',
    'NativeFrameworkPlugin.clearR47CoreSplashScreen',
    'NativeFrameworkPlugin.disableScreenshot',
    'NativeFrameworkPlugin.isSecure',
    'NativeFrameworkPlugin.unregisterForBackPress',
    'R47CustomSplashScreen.hide',
    'R47CustomSplashScreen.showKT',
    'R47CustomSplashScreen.showR47',
    'R47KeyboardPlugin.close',
    'R47KeyboardPlugin.disableScroll',
    'R47KeyboardPlugin.hideAccessoryBar',
    'R47KeyboardPlugin.setSoftInputModeAdjustNothing',
    'R47KeyboardPlugin.setSoftInputModeAdjustResize',
    'UICustomLoader.hideUILoader',
    'UICustomLoader.showUILoader',
  ),
  'NativeFrameworkPlugin.showTransparentLoader': showWaiting,
  'AppUtilsPlugin.updateCacheReady': () => {
    throw new Error('There is nothing new to load');
  },
  'StatusBar.changeStatusBarBackgroundAndTextColor': (...colours: string[]) => {
    barColours = colours;
  },
  'StatusBar.getStatusBarBackgroundAndTextColor': () => barColours,
  'StatusBar.hideNavigationBar': () => {
    isNavigationBarHidden = true;
  },
  'StatusBar.showNavigationBar': () => {
    isNavigationBarHidden = false;
  },
  'StatusBar.isNavigationBarHide': () => isNavigationBarHidden,
  'R47KeyboardPlugin.init': never,
  'NativeFrameworkPlugin.registerForBackPress': never,
  'NativeFrameworkPlugin.getStatusBarHeight': () => JSON.stringify({ statusBarHeight: 0 }),
};
