/** A browser has no splash screen, no keyboard over the page and no bars of the phone's: it only remembers. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/screen';

const done = () => 'OK';
const never = () => new Promise<never>(() => {});

let barColours: readonly string[] = ['FFFFFF', 'dark'];
let isNavigationBarHidden = false;

export const screen: Answers<typeof globals & typeof members> = {
  'CustomSplashScreen.hide': done,
  'R47CustomSplashScreen.hide': done,
  'R47CustomSplashScreen.showKT': done,
  'R47CustomSplashScreen.showR47': done,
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
  'R47KeyboardPlugin.hideAccessoryBar': done,
  'NativeFrameworkPlugin.registerForBackPress': never,
  'NativeFrameworkPlugin.getStatusBarHeight': () => JSON.stringify({ statusBarHeight: 0 }),
};
