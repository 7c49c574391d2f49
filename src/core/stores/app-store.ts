import { Injectable } from '@angular/core';
import { local } from '#base/storage';
import { Lasts } from '#core/session/lasts';
import type { CustomerProfile } from './customer-profile';
import { type GlobalConfig, makeGlobalConfig } from './global-config';
import { jsonOrText } from './json-or-text';
import { KeyedValues } from './keyed-values';
import type { ApplicationValues, CustomerValues, VisitorValues } from './values';

/** Public key of the end-to-end encryption, with the id that tells the server which one was used. */
export interface E2EData {
  readonly eid: string;
  readonly publicKeyMod: string;
  readonly publicKeyExp: string;
}

/** What says nothing of the customer and therefore outlives the session. */
const lasting = {
  customer: ['keepalive', 'deviceID', 'envName', 'PN.DeviceToken', 'PN.settingStatus'],
  visitor: ['sessionExpired', 'accountLocked_MFA', 'accountLocked_MfaMsg'],
  application: [
    'isWKbinary',
    'isAlone',
    'INITIAL_SEARCH_PARAMS',
    'keyboardHeight',
    'numericKeyboardHeight',
    'Dismissed',
  ],
} as const;

/**
 * What the container's screens and providers remember for one another, in memory only. Values are kept and
 * handed out by reference; a key that was never written reads as nothing, and writing null or nothing drops it.
 */
@Injectable({ providedIn: 'root' })
export class AppStore {
  private readonly customer = new KeyedValues<CustomerValues>(lasting.customer);
  private readonly visitor = new KeyedValues<VisitorValues>(lasting.visitor);
  private readonly application = new KeyedValues<ApplicationValues>(lasting.application);
  @Lasts('session') private customerProfile?: CustomerProfile = undefined;
  @Lasts('page') private globalConfig = makeGlobalConfig();
  @Lasts('page') private e2eData?: E2EData;

  getCustStore<Key extends keyof CustomerValues>(key: Key): CustomerValues[Key] | undefined {
    return this.customer.get(key);
  }

  addCustStore<Key extends keyof CustomerValues>(key: Key, value?: CustomerValues[Key] | null): void {
    this.customer.set(key, value);
  }

  getVistStore<Key extends keyof VisitorValues>(key: Key): VisitorValues[Key] | undefined {
    return this.visitor.get(key);
  }

  addVistStore<Key extends keyof VisitorValues>(key: Key, value?: VisitorValues[Key] | null): void {
    this.visitor.set(key, value);
  }

  getValue<Key extends keyof ApplicationValues>(key: Key): ApplicationValues[Key] | undefined {
    return this.application.get(key);
  }

  setValue<Key extends keyof ApplicationValues>(key: Key, value?: ApplicationValues[Key] | null): void {
    this.application.set(key, value);
  }

  /** Nothing before sign-on. */
  getCustomerProfile(): CustomerProfile | undefined {
    return this.customerProfile;
  }

  _setCustomerProfile(profile: CustomerProfile): void {
    this.customerProfile = profile;
  }

  /** Before the market's rules are there, every switch is off. */
  getGlobalConfig(): GlobalConfig {
    return this.globalConfig;
  }

  _setGlobalConfig(config: GlobalConfig): void {
    this.globalConfig = config;
  }

  getE2EData(): E2EData | undefined {
    return this.e2eData;
  }

  /** Without one of its parts there is no key; blanks around them are none of it. */
  setE2EData(data: E2EData): void {
    const key = {
      eid: data.eid.trim(),
      publicKeyMod: data.publicKeyMod.trim(),
      publicKeyExp: data.publicKeyExp.trim(),
    };
    this.e2eData = Object.values(key).every(Boolean) ? key : undefined;
  }

  /** A one-time code given in this session may stand for a new one. */
  isSessionOTPAvailable(): boolean {
    return this.getCustStore('isSessionOTPAvailable') ?? false;
  }

  /** What local storage holds under the key, or null. */
  getLocalStorageCache(key: string): unknown {
    const text = local.getItem(key);
    return text && jsonOrText(text);
  }
}
