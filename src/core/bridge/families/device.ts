/** What the phone knows of itself, of its rules and of the bank's contents, and what it reports for the pages. */
import { member, r47, tell } from '../operation';

type Values = Readonly<Record<string, unknown>>;

export const device = {
  getDeviceIdInfo: member<{ readonly deviceId: string }>('nativePlugin.getDeviceDetailsNative'),
  /** Device and app, as the bank's forms want them. */
  getCommonAttrObservable: r47<Values>('getR47CommonAttributes'),
  /** False, or the text "false", when the customer has refused the permission. */
  r47GetPhonePermissionFlag: r47<boolean | string>('r47GetPhonePermissionFlag'),
  /** Starts profiling the device for the bank's fraud checks, and answers with the session's id. */
  getTMXSessionID: r47<string>('r47getSessionUUID'),
  /** Such as "UAT2". */
  getEnvironmentName: member<string>('nativePlugin.sendEnvironmentName'),
  isAppleWalletDcEnabledInStaticRule: member<boolean>('nativePlugin.isAppleWalletDcEnabledInStaticRule'),
  /** The phone's store, without its secrets. */
  getAllStoreValues: member<Values>('nativePlugin.getAllStoreValues'),
  /** Asks the bank's content service, which only the phone can reach. The query is JSON text. */
  getEbondsDrupalResponse: member<Values, [url: string, query: string]>(
    'nativePlugin.fetchDynamicDrupalContentFromNative',
  ),

  /** Analytics: "name=value" pairs with "||" between. */
  r47SiteCatalystCallState: tell<[context: string]>('r47SiteCatalystCallState'),
  r47SiteCatalystCallAction: tell<[action: string, context: string]>('r47SiteCatalystCallAction'),
};
