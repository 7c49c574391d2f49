/** What the phone knows of itself, of its rules and of the bank's contents, and what it reports for the pages. */
import { member, promptly, r47, tell } from '../operation';

export const device = {
  getDeviceIdInfo: promptly(member('nativePlugin.getDeviceDetailsNative')),
  /** Device and app, as the bank's forms want them. */
  getCommonAttrObservable: promptly(r47('getR47CommonAttributes')),
  /** False, or the text "false", when the customer has refused the permission. */
  r47GetPhonePermissionFlag: r47('r47GetPhonePermissionFlag'),
  /** Starts profiling the device for the bank's fraud checks, and answers with the session's id. */
  getTMXSessionID: promptly(r47('r47getSessionUUID')),
  /** Profiles the device under a session that the bank has opened for it. */
  doTMXConfigAndProfile: r47('r47TMXConfigAndProfile'),
  /** Where the customer is. Fails when he does not let the phone tell. */
  getGeoLocationService: member('nativePlugin.getGeoLocationService'),
  /** Such as "UAT2". */
  getEnvironmentName: member('nativePlugin.sendEnvironmentName'),
  isAppleWalletDcEnabledInStaticRule: promptly(member('nativePlugin.isAppleWalletDcEnabledInStaticRule')),
  getR47AppVersion: promptly(r47('getR47AppVersion')),
  /** How the app takes its updates, where they come without the app store. */
  getOTAFlags: promptly(member('nativePlugin.getOTAFlags')),
  setIsOTAMobileData: tell('nativePlugin.setIsOTAMobileData'),
  /** "true" from an update until the app has said that the customer knows of it. */
  sendAppUpgradedStatus: promptly(member('nativePlugin.sendAppUpgradedStatus')),
  resetAppUpgradeStatus: member('nativePlugin.resetAppUpgradeStatus'),
  /** The phone's store, without its secrets. */
  getAllStoreValues: promptly(member('nativePlugin.getAllStoreValues')),
  /** Asks the bank's content service, which only the phone can reach. The query is JSON text. */
  getEbondsDrupalResponse: member('nativePlugin.fetchDynamicDrupalContentFromNative'),

  /** Analytics: "name=value" pairs with "||" between. */
  r47SiteCatalystCallState: tell('r47SiteCatalystCallState'),
  r47SiteCatalystCallAction: tell('r47SiteCatalystCallAction'),
};
