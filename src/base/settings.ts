/**
 * Everything that differs from one deployment to the next, in one place. The values here are those of the
 * stand-ins; a deployment builds with its own copy of this file. Nothing else in the sources holds an
 * address, a key or an identifier of the bank's systems.
 */
interface Settings {
  /** The page global through which the phone takes native calls, as a dotted path. */
  readonly shellExec: string;
  /** Host name of the bank's server of the legacy generation; empty: the page's own host. */
  readonly legacyHost: string;
  /** Where the pages and form flows of the legacy generation answer: the first part of their addresses. */
  readonly contextRoot: string;
  /**
   * Base address of the bank's server, with a closing "/"; empty: the page's own origin. Another one has to send
   * `Timing-Allow-Origin`, by which the app knows what was sent twice.
   */
  readonly serverBaseUrl: string;
  /** Address of the server's page for visitors without scripting. */
  readonly noScriptPage: string;
  /** Foreign pages that may frame the app: an address prefix, "||", then "*" or page names joined by "^". */
  readonly frameWhitelist: string;
  /** Script of the map vendor; empty: no maps, and nothing is requested. */
  readonly mapScript: { readonly address: string; readonly key: string };
  /** The scripts that draw maps, by vendor (see `maps/contract.ts`); empty: pages show their lists only. */
  readonly mapServices: { readonly google: string; readonly baidu: string };
  /**
   * Hosts from which the widget of the live-banking channel may come, over https only. The rules name its scripts, and
   * none runs that comes from anywhere but here or the page's own host.
   */
  readonly liveBankingHosts: readonly string[];
  /**
   * By which the app signs on to the partner that knows all addresses of a country, where the market's rules name
   * one; empty: nothing is sent there.
   */
  readonly addressLookUp: { readonly user: string; readonly password: string };
  /**
   * Base address of the partner whose research private clients see, without a closing "/"; empty: the page's own
   * origin.
   */
  readonly researchPlatform: string;
  /** Marks requests of the Windows wrapper: 17 letters and digits. */
  readonly windowsWrapperMarker: string;
  /** The certificate behind the end-to-end key exchange; both may be empty. */
  readonly certificate: { readonly serial: string; readonly expiry: string };
  readonly softToken: {
    /** Stands in for a missing unlock code: six letters; empty: such calls are refused. */
    readonly defaultUnlockCode: string;
    /** Public modulus of the token server's RSA key, 256 hexadecimal digits. */
    readonly rsaModulus: string;
  };
  /** Sender id of the bank's push project, 12 digits. */
  readonly pushSenderId: string;
  /** Stands for the hidden characters of a user id: one character. */
  readonly userIdMask: string;
  /** The bank's public pages and numbers that texts link to. */
  readonly links: {
    readonly privacy: string;
    readonly customerService: string;
    /** Customer service for callers with a text telephone. */
    readonly textTelephone: string;
    readonly benefitsAppAndroid: string;
    readonly benefitsAppIos: string;
    readonly publicSite: string;
    /** What the makers of the phones say about signing on with a finger. */
    readonly fingerprintAndroid: string;
    readonly fingerprintIos: string;
    /** What holds for cards that also pay for transit, once they are lost. */
    readonly reportLostTerms: string;
    /** Proxy server of the live-banking channel. */
    readonly liveBanking: string;
  };
  readonly desktopSite: {
    /** Base address without a closing "/"; empty: the page's own origin. */
    readonly address: string;
    /** Marks visitors who come from the app. */
    readonly campaignId: string;
  };
  /** The services of the newer generations. Addresses are relative to the server base address. */
  readonly services: ServiceSettings;
}

interface ServiceSettings {
  readonly content: { readonly v1: string; readonly v2: string };
  readonly rules: { readonly v1: string; readonly v2: string };
  /** What stands between the server and the name of a service. */
  readonly api: string;
  /** Milliseconds. */
  readonly keepAlive: number;
  readonly sessionTimeout: number;
  readonly callTimeout: number;
}

export const settings: Settings = {
  shellExec: 'nativeShell.exec',
  legacyHost: '',
  contextRoot: 'RUJQW',
  serverBaseUrl: '',
  noScriptPage: '/RUJQW/JZX/portal/LoadSimplePage.do?path=noscript',
  frameWhitelist: '',
  mapScript: { address: '', key: '' },
  mapServices: { google: '/maps/script.js', baidu: '/maps/script.js' },
  liveBankingHosts: [],
  addressLookUp: { user: '', password: '' },
  researchPlatform: '',
  windowsWrapperMarker: 'QNLWINWRAPPER2026',
  certificate: { serial: '', expiry: '' },
  softToken: { defaultUnlockCode: '', rsaModulus: '' },
  pushSenderId: '000000000000',
  userIdMask: '•',
  links: {
    privacy: '/jqw/footer/privacy.htm?lid=quenlo',
    customerService: '+0 800 000 000',
    textTelephone: '+0 800 000 001',
    benefitsAppAndroid: '/store/android/benefits',
    benefitsAppIos: '/store/ios/benefits',
    publicSite: '/public',
    fingerprintAndroid: '/public/fingerprint',
    fingerprintIos: '/public/en-us/HT204587',
    reportLostTerms: '/public/report-lost-terms.pdf',
    liveBanking: '/live-banking',
  },
  desktopSite: { address: '', campaignId: 'quenlo' },
  services: {
    content: { v1: '/r47/contents/v1', v2: '/r47/contents/v2' },
    rules: { v1: '/r47/rules/v1', v2: '/r47/rules/v2' },
    api: '/r47/api',
    keepAlive: 60_000,
    sessionTimeout: 300_000,
    callTimeout: 30_000,
  },
};
