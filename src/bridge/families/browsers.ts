/** Web sites beside the app: in a child browser, signed on to the bank's desktop site, or outside. */
import { callPage } from '../core/page';
import { plugin } from '../core/plugin';

const childBrowser = plugin('ChildBrowser');
const desktopSite = plugin('SSOChildBrowser');

interface ChildPage {
  readonly title: string;
  readonly url: string;
  /** Signs the customer on to the site. */
  readonly tokenValue: string;
  readonly postcall: 'yes' | 'no' | '';
  readonly logo: string;
  readonly flag: string;
  readonly module?: string;
  /** The name under which the site expects the token. */
  readonly fieldName?: string;
}

/** Who the customer is to the site of the privileges programme, and where. */
interface Visitor {
  readonly preferredLanguage?: string;
  readonly userCards?: unknown;
  readonly userLocationLongitude?: string;
  readonly userLocationLatitude?: string;
  readonly userCurrentCity?: string;
  readonly userCurrentCountry?: string;
  readonly userOriginCountry?: string;
}

interface PclRequest {
  readonly url: string;
  readonly token: string;
  readonly countryCode: string;
  readonly channelId: string;
}

const blank = { title: '', url: '', tokenValue: '', postcall: 'no', logo: '', flag: '' } as const;

const show = <Given extends unknown[]>(describe: (...given: Given) => Partial<ChildPage>) =>
  childBrowser('showWebPage', (...given: Given): [ChildPage] => [
    { ...blank, module: '', ...describe(...given) },
  ]).tell();

const chat = (module: string) =>
  show((title: string, url: string, fieldName: string, tokenValue: string) => ({
    title,
    url,
    fieldName,
    tokenValue,
    postcall: '',
    module,
  }));

const desktopPage = { ...blank, postcall: 'yes', flag: 'SSO' } as const;
const signedOn = (title: string, url: string, tokenValue: string): [ChildPage] => [
  { ...desktopPage, title, url, tokenValue },
];
const sessionOnly = (): [ChildPage] => [desktopPage];

export const globals = {
  openSignOnLink: show((title: string, url: string, module?: string | null) => ({
    title,
    url,
    module: module ?? '',
  })),
  openZorvWalletLink: show((title: string, url: string, tokenValue: string, flag?: string | null) => ({
    title,
    url,
    tokenValue,
    postcall: 'yes',
    flag: flag ?? '',
  })),
  openOpinionLabLink: show((title: string, url: string, logo: string) => ({ title, url, logo })),
  openORCCLink: show((title: string, url: string, tokenValue: string) => ({
    title,
    url,
    tokenValue,
    postcall: 'yes',
  })),
  openEchatLink: chat('echat'),
  openEchatLinkFromR47: chat('echatR47'),
  /** The privileges programme and other partners. Here the address comes before the title. */
  r47OpenChildBrowser: childBrowser(
    'openR47Child',
    (url: string, title: string, visitor: Visitor): [ChildPage & Visitor] => [
      {
        ...blank,
        title,
        url,
        module: 'ZMV',
        preferredLanguage: visitor.preferredLanguage,
        userCards: visitor.userCards,
        userLocationLongitude: visitor.userLocationLongitude,
        userLocationLatitude: visitor.userLocationLatitude,
        userCurrentCity: visitor.userCurrentCity,
        userCurrentCountry: visitor.userCurrentCountry,
        userOriginCountry: visitor.userOriginCountry,
      },
    ],
  ).tell(),
  openPCLWebView: childBrowser(
    'openR47ChildPcl',
    ({ url, token, countryCode, channelId }: PclRequest): [ChildPage & Partial<PclRequest>] => [
      { ...blank, url, tokenValue: token, postcall: 'yes', module: '', countryCode, channelId },
    ],
  ).r47(),

  openSSOLink: desktopSite('showWebPage', signedOn).tell(),
  loadSSOLink: desktopSite('loadWebPage', signedOn).tell(),
  extendKESLSession: desktopSite('keslsessionext', sessionOnly).tell(),
  KESLSignOff: desktopSite('keslsignoff', sessionOnly).tell(),
  /** The view stays alive, and its session with it. */
  hideKESLView: desktopSite('hidekeslview', sessionOnly).tell(),
  reloadSSOLink: desktopSite('reloadSSOLink', (): [ChildPage] => [{ ...desktopPage, postcall: 'no' }]).tell(),

  openLinkInBrowser: plugin('AppUtilsPlugin')('external', (url: string) => [url]).tell(),

  /** The phone calls this when the customer signs off from the wallet's site. */
  sendZorvLogoutCall: (): void => callPage('zorvWalletLogoutCall'),
};
