/** Content, rules and configuration that the phone keeps, and the switches that it decides by them. */
import { plugin, record } from '../core/plugin';
import { asGiven, isTrue, json } from '../core/read';
import { to } from '../core/receivers';
import type { SecretKind } from './encryption';

const native = plugin('NativeFrameworkPlugin');

/** Callers get the text itself: "false" is no boolean. */
export type Switch = 'true' | 'false';

/** Names a list of the bank's content service, in the phone's memory too. */
const list = (type: string, parentModule: string, filters?: unknown): [string, string, unknown] => [
  type,
  parentModule,
  filters,
];

export const globals = {
  /** Asked before an activated card goes to the phone's wallet. */
  isAppleWalletNavigationCheckFromStaticRuleForKT: native(
    'isAppleWalletNavigationCheckFromStaticRuleForKT',
  ).r47<Switch>(),
};

export const members = {
  fetchContentsFromNative: native('fetchContentsFromNative', (module: string, page: string) => [
    module,
    page,
  ]).member(json),
  fetchDynamicContentFromNative: native('fetchDynamicContentFromNative', list).member(json),
  removeDynamicContentKeyFromMemory: native('removeDynamicContentKeyFromMemory', list).tell(),
  postDynamicContentFromNative: native('postDynamicContentFromNative', record).member(json),
  fetchApplicationContentFromNative: native(
    'fetchApplicationContentFromNative',
    (domainContentId: string, tagsCode: string, filters?: unknown) => [domainContentId, tagsCode, filters],
  ).member(json),
  /** The query is JSON text. */
  fetchDynamicDrupalContentFromNative: native(
    'fetchDynamicDrupalContentFromNative',
    (url: string, query: string) => [url, query],
  ).member(json<Readonly<Record<string, unknown>>>),
  getAssetBaseURL: native('getAssetBaseURL', (fileType: string) => [fileType]).member<string>(),

  fetchRulesFromNative: native('fetchRulesFromNative').member(json),
  fetchOfflineRules: native('fetchOfflineRules').member(json),
  getFeatureRules: native('getcustomerrule').member(json),
  sendEnvironmentRulesParmeters: native('enviornmentrule').member(json),
  /** Such as "UAT2". */
  sendEnvironmentName: native('environmentName').member<string>(),
  isMockDataEnabledBinary: native('isMockDataEnabledBinary').member<Switch>(),

  getFlashStaticRuleValue: native('getFlashStaticRuleValue').member<Switch>(),
  getFlashDCStaticRuleValue: native('getFlashDCStaticRuleValue').member<Switch>(),
  getViewEStatementsStaticRuleValue: native('getViewEStatementsStaticRuleValue').member<Switch>(),
  getMassChatStaticRuleValue: native('getMassChatStaticRuleValue').member<Switch>(),
  isProductTypeInMassChat: native('isProductTypeInMassChat').member<Switch>(),
  isMassChatEligible: native('isMassChatEligible').member<Switch>(),
  r47IsPCLIEnabledInStaticRule: native('r47IsPCLIEnabledInStaticRule').member<Switch>(),
  isSTOBrokerageEnable: native('isSTOBrokerageEnable').member<Switch>(),
  isReportLostEnabledInNative: native('isReportLostEnabledInNative').member<Switch>(),
  isReplaceCardEnabledInNative: native('isReplaceCardEnabledInNative').member<Switch>(),
  getKTDemographicEnabledValue: native('getKTDemographicEnabledValue').member<Switch>(),
  isDigiPassEnrollNeeded: native('isDigiPassEnrollNeeded').member<Switch>(),
  isDigipassEnrolled: native('isDigipassEnrolled').member<Switch>(),
  isNativePNSFeaturesRuleCheck: native('isNativePNSFeaturesRuleCheck', (feature: string) => [
    feature,
  ]).member<Switch>(asGiven, 'success only'),
  /** Debit cards may go to the phone's wallet. */
  isAppleWalletDcEnabledInStaticRule: native('isAppleWalletDcEnabledInStaticRule').member(isTrue),

  /** "Y": the customer signs transactions on the identity platform. */
  identityServiceGetTransmitSigningRule: native('getTransmitSigningRule').member<string>(),
  identityServiceKTGetTransmitSigningRule: native('getRWDTransmitSigningRule').legacy(
    to('KT.mfa.transferTransmitEnabledFlag', (rule: string) => [rule === 'Y']),
    // The page waits for this before it lets the customer go on.
    to('KT.mfa.transferTransmitEnabledFlag', () => [false]),
  ),

  getZJQVValidationDetails: native('getZJQVValidationDetails').member(),
  getProxyKeyDeviceId: native('getProxyKeyDeviceId').member<string>(),
  /** The phone exchanges keys with the bank, as the legacy pages do for themselves. */
  makeZVQE2EInitCall: native('makeZVQE2EInitCall').member(isTrue),
  makeZVQDoubleEncryption: native('makeZVQDoubleEncryption', (text: string, kind: SecretKind) => [
    text,
    kind,
  ]).member<string>(),
  /** What the bank sent in that exchange. */
  getDecryptedE2E: native('getDecryptedE2E').member(json),
};
