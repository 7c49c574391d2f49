/** The browser's page is the only web view here, and no native screen lies behind it: sites open in tabs. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/web-views';
import { accept } from '../accept';
import { showPage } from '../sheet';

export const webViews: Answers<typeof globals & typeof members> = {
  ...accept(
    'Coexist.switch2KT',
    'Coexist.switch2R47',
    'NativeFrameworkPlugin.activateDeeplink',
    'NativeFrameworkPlugin.clearPreloginSession',
    'NativeFrameworkPlugin.closeNativeWebview',
    'NativeFrameworkPlugin.containerLoaded',
    'NativeFrameworkPlugin.globalWebView',
    'NativeFrameworkPlugin.hideScreenshotWithLoader',
    'NativeFrameworkPlugin.hrtDone',
    'NativeFrameworkPlugin.logoffUser',
    'NativeFrameworkPlugin.logoffUserWithMsg',
    'NativeFrameworkPlugin.navigateBackToNative',
    'NativeFrameworkPlugin.navigateBackToNativeKT',
    'NativeFrameworkPlugin.navigateBackToPayment',
    'NativeFrameworkPlugin.openForceLogoutBottomSheet',
    'NativeFrameworkPlugin.openLMFScreen',
    'NativeFrameworkPlugin.openNativeScreen',
    'NativeFrameworkPlugin.openRewardsScreen',
    'NativeFrameworkPlugin.registerForSMSAutofill',
    'NativeFrameworkPlugin.reloadUvroView',
    'NativeFrameworkPlugin.removeBackgroundFragments',
    'NativeFrameworkPlugin.replaceStolenCard',
    'NativeFrameworkPlugin.resetPreloginSession',
    'NativeFrameworkPlugin.sessionInterdictionDone',
    'NativeFrameworkPlugin.setPwdMaxInvalidCountForcefully',
    'NativeFrameworkPlugin.setWebViewAsFullScreen',
    'NativeFrameworkPlugin.showErrorBottomSheet',
    'NativeFrameworkPlugin.showPortfolioTrade',
    'NativeFrameworkPlugin.showScreenshotWithLoader',
    'NativeFrameworkPlugin.showWebView',
    'NativeFrameworkPlugin.startPreloginSession',
    'NativeFrameworkPlugin.tqnInViewAppNavigation',
    'NativeFrameworkPlugin.unregisterForSMSAutofill',
  ),
  'NativeFrameworkPlugin.openNativeWebview': (url) => showPage('', url),
  'NativeFrameworkPlugin.openPCLIWebview': async ({ title, url }) => {
    await showPage(title, url);
    return { success: true, url };
  },
  'NativeFrameworkPlugin.getContainerVersion': () => '1.0.0',
  'NativeFrameworkPlugin.getNPSLogoutFlag': () => 'false',
};
