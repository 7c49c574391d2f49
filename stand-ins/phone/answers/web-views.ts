/** The browser's page is the only web view here, and the home sheet the only native screen: sites open in tabs. */
import type { Answers } from '#bridge/core/plugin';
import type { globals, members } from '#bridge/families/web-views';
import { accept } from '../accept';
import { followOrGoHome, goHome, leaveHome } from '../home';
import { readMessage, stopReading } from '../messages';
import { hearContainer, signOnLink, takeLaunchLink } from '../links';
import { browse, showPage } from '../sheet';
import { findCustomer, signOffAtBank } from '../bank';

async function signOff(): Promise<void> {
  // Without a network the customer leaves all the same: the pages tell the bank when they can.
  await signOffAtBank().catch(() => undefined);
  await followOrGoHome(signOnLink);
}

/** A page has left the screen to the phone. Nobody but a customer has anything on its home sheet. */
async function showFirstScreen(): Promise<void> {
  const isVisitor = await findCustomer().then(
    (customer) => !customer,
    () => false,
  );
  await (isVisitor ? followOrGoHome(signOnLink) : goHome());
}

export const webViews: Answers<typeof globals & typeof members> = {
  ...accept(
    'Coexist.switch2KT',
    'Coexist.switch2R47',
    'NativeFrameworkPlugin.activateDeeplink',
    'NativeFrameworkPlugin.clearPreloginSession',
    'NativeFrameworkPlugin.closeNativeWebview',
    'NativeFrameworkPlugin.globalWebView',
    'NativeFrameworkPlugin.hideScreenshotWithLoader',
    'NativeFrameworkPlugin.hrtDone',
    'NativeFrameworkPlugin.openForceLogoutBottomSheet',
    'NativeFrameworkPlugin.openLMFScreen',
    'NativeFrameworkPlugin.reloadUvroView',
    'NativeFrameworkPlugin.removeBackgroundFragments',
    'NativeFrameworkPlugin.replaceStolenCard',
    'NativeFrameworkPlugin.resetPreloginSession',
    'NativeFrameworkPlugin.sessionInterdictionDone',
    'NativeFrameworkPlugin.setPwdMaxInvalidCountForcefully',
    'NativeFrameworkPlugin.setWebViewAsFullScreen',
    'NativeFrameworkPlugin.showErrorBottomSheet',
    'NativeFrameworkPlugin.showScreenshotWithLoader',
    'NativeFrameworkPlugin.startPreloginSession',
    'NativeFrameworkPlugin.tqnInViewAppNavigation',
  ),
  'NativeFrameworkPlugin.containerLoaded': () => {
    hearContainer();
    const link = takeLaunchLink();
    return link && followOrGoHome(link);
  },
  'NativeFrameworkPlugin.registerForSMSAutofill': readMessage,
  'NativeFrameworkPlugin.unregisterForSMSAutofill': stopReading,
  'NativeFrameworkPlugin.showWebView': leaveHome,
  'NativeFrameworkPlugin.logoffUser': signOff,
  'NativeFrameworkPlugin.logoffUserWithMsg': signOff,
  'NativeFrameworkPlugin.navigateBackToNative': showFirstScreen,
  'NativeFrameworkPlugin.navigateBackToNativeKT': showFirstScreen,
  'NativeFrameworkPlugin.navigateBackToPayment': () => goHome({ screen: 'Payment' }),
  'NativeFrameworkPlugin.openNativeScreen': (screen, params) => {
    const page = typeof params === 'object' && params && 'page' in params ? params.page : undefined;
    if (screen !== 'STO') return goHome({ screen });
    // The credit protection has a page of its own there.
    return page === 'DSP'
      ? followOrGoHome({ key: 'DISPUTEFAQ' })
      : goHome({ screen: page === 'CSE' ? page : screen });
  },
  'NativeFrameworkPlugin.openLegacyLinkout': (screen) => goHome({ screen }),
  'NativeFrameworkPlugin.openRewardsScreen': () => goHome({ screen: 'Rewards' }),
  'NativeFrameworkPlugin.showPortfolioTrade': () => goHome({ screen: 'InvestmentMenu' }),
  'NativeFrameworkPlugin.openNativeWebview': (url) => showPage('', url),
  'NativeFrameworkPlugin.openPCLIWebview': async ({ title, url }) => ({
    success: true,
    url: await browse(title, url, (address) => address.includes('?code=')),
  }),
  'NativeFrameworkPlugin.getContainerVersion': () => '1.0.0',
  'NativeFrameworkPlugin.getNPSLogoutFlag': () => 'false',
};
