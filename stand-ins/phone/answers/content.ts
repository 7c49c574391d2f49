/** The phone's copies are the bank's own documents, fetched when a page asks. */
import { settings } from '#base/settings';
import type { Answers } from '#bridge/core/plugin';
import type { globals, members, Switch } from '#bridge/families/content';
import { accept } from '../accept';
import { askBank } from '../bank';
import { device } from '../device';
import { encryptSecret, exchangeKeys } from '../secrets';
import { digipass } from './soft-token';

const { content: contents, rules } = settings.services;

/**
 * fetch doesn't reject on a status such as 404, so the status is checked here; otherwise an error
 * page would be passed on as a document.
 */
async function fetchText(address: string): Promise<string> {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`The bank has no ${address}`);
  return response.text();
}

const fetchRules = () => fetchText(`${rules.v2}/common.json`);

/**
 * Takes one named part out of a JSON document and answers with it as JSON text again: from
 * {"a":{"b":1}}, the name a gives {"b":1}. It accepts the unfinished fetch, so callers needn't
 * await it, and a failed fetch rejects here too.
 */
async function fetchPart(document: Promise<string>, name: string): Promise<string> {
  const parts = JSON.parse(await document) as Readonly<Record<string, unknown>>;
  // Only the document's own names count: a plain lookup would also find inherited ones, such as
  // toString.
  if (!Object.hasOwn(parts, name)) throw new Error(`The bank's document has no ${name}`);
  return JSON.stringify(parts[name]);
}

/** The bank publishes nothing in its content service. */
const noItems = () => JSON.stringify({ data: [] });

/**
 * Pages get switches as texts. Undefined, null, 0 and an empty text become 'false', and anything
 * else 'true', even the text 'false'.
 */
const toSwitch = (value: unknown): Switch => (value ? 'true' : 'false');
const on = () => toSwitch(true);
const off = () => toSwitch(false);

/**
 * What the last exchange gave, held in memory until the page reloads. Before the first exchange
 * getDecryptedE2E answers '{}'.
 */
let exchanged: unknown = {};

/**
 * The answers fall into documents fetched from the bank, switches fixed to on or off, and a few
 * that look at present state: the two Digipass answers read the same stored uniqueId and are each
 * other's opposite.
 */
export const content: Answers<typeof globals & typeof members> = {
  ...accept('NativeFrameworkPlugin.removeDynamicContentKeyFromMemory'),
  'NativeFrameworkPlugin.fetchContentsFromNative': (module, page) => {
    // Read at each call, so a changed language counts from the next request on. Without a stored
    // one, the address is that of the English document, with /en/ before the module's name.
    const locale = localStorage.getItem('USER_LOCALE') ?? 'en';
    return fetchPart(fetchText(`${contents.v2}/${locale}/${module}.json`), page);
  },
  'NativeFrameworkPlugin.fetchDynamicContentFromNative': noItems,
  'NativeFrameworkPlugin.postDynamicContentFromNative': noItems,
  'NativeFrameworkPlugin.fetchApplicationContentFromNative': noItems,
  'NativeFrameworkPlugin.fetchDynamicDrupalContentFromNative': (url, query) =>
    fetchText(`${url}?${new URLSearchParams(JSON.parse(query) as Record<string, string>)}`),
  'NativeFrameworkPlugin.getAssetBaseURL': () => '/r47/assets',

  'NativeFrameworkPlugin.fetchRulesFromNative': fetchRules,
  'NativeFrameworkPlugin.fetchOfflineRules': fetchRules,
  'NativeFrameworkPlugin.getcustomerrule': () => fetchPart(fetchRules(), 'featureRules'),
  'NativeFrameworkPlugin.enviornmentrule': () => fetchText('/r47/rules/retail/kt/globalData_Env.json'),
  'NativeFrameworkPlugin.environmentName': () => 'UAT2',
  'NativeFrameworkPlugin.isMockDataEnabledBinary': off,

  'NativeFrameworkPlugin.getFlashStaticRuleValue': on,
  'NativeFrameworkPlugin.getFlashDCStaticRuleValue': on,
  'NativeFrameworkPlugin.getViewEStatementsStaticRuleValue': on,
  'NativeFrameworkPlugin.r47IsPCLIEnabledInStaticRule': on,
  'NativeFrameworkPlugin.isSTOBrokerageEnable': on,
  'NativeFrameworkPlugin.getKTDemographicEnabledValue': on,
  'NativeFrameworkPlugin.isNativePNSFeaturesRuleCheck': on,
  'NativeFrameworkPlugin.isAppleWalletDcEnabledInStaticRule': on,
  'NativeFrameworkPlugin.isAppleWalletNavigationCheckFromStaticRuleForKT': on,
  // No native screen lies behind these pages.
  'NativeFrameworkPlugin.isReportLostEnabledInNative': off,
  'NativeFrameworkPlugin.isReplaceCardEnabledInNative': off,
  'NativeFrameworkPlugin.getMassChatStaticRuleValue': off,
  'NativeFrameworkPlugin.isProductTypeInMassChat': off,
  'NativeFrameworkPlugin.isMassChatEligible': off,

  'NativeFrameworkPlugin.isDigiPassEnrollNeeded': async () => toSwitch(!(await digipass.get())?.uniqueId),
  'NativeFrameworkPlugin.isDigipassEnrolled': async () => toSwitch((await digipass.get())?.uniqueId),

  'NativeFrameworkPlugin.getTransmitSigningRule': () => askBank('signingRule'),
  'NativeFrameworkPlugin.getRWDTransmitSigningRule': () => askBank('signingRule'),

  'NativeFrameworkPlugin.getZJQVValidationDetails': () => ({}),
  'NativeFrameworkPlugin.getProxyKeyDeviceId': () => device.id,
  'NativeFrameworkPlugin.makeZVQE2EInitCall': async () => {
    // Replaced only once the exchange has succeeded; a failing one rejects and leaves the earlier
    // result in place.
    exchanged = await exchangeKeys();
    return 'true';
  },
  'NativeFrameworkPlugin.makeZVQDoubleEncryption': encryptSecret,
  'NativeFrameworkPlugin.getDecryptedE2E': () => JSON.stringify(exchanged),
};
