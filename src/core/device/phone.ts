import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';
import type { NativeValues } from '#base/page-globals';
import type { CustomerProfile } from '#core/stores/customer-profile';

/** What services that stand below `BridgeService` ask of the phone app. What it can't do fails as a stream, or does nothing. */
export interface Phone {
  readonly nativeValues: NativeValues;

  /** Colour as six hexadecimal digits. */
  setR47StatusBarchange(colour: string, text: BarText): void;
  getStatusBarHeight(): Observable<StatusBar>;
  setHideKeyboardAccessoryBar(hidden: 'true' | 'false'): Observable<unknown>;
  /** Whether the phone scrolls the page when its keyboard would cover the field. */
  keyboardDisableScroll(disabled: boolean): void;
  /** The keyboard lies over the page, which keeps its size. */
  setSoftInputModeAdjustNothing(): void;
  initKeyboard(): void;

  /** For Android. */
  openPDF(url: string, title: string, ...texts: string[]): void;
  /** For the other phones. */
  openEstatementWithDownload(title: string, url: string, ...texts: string[]): void;

  openLinkInBrowser(address: string): Observable<unknown>;

  /** Answers with the registration id. */
  r47registerPush(): Observable<string>;
  /** Whether the customer lets the app's notifications through. */
  getPNPermissionDetails(): Observable<NotificationPermission>;
  /** Device and app, as the bank's forms want them. */
  getCommonAttrObservable(): Observable<DeviceParameters>;
  /** Starts profiling the device for the bank's fraud checks. */
  getTMXSessionID(): Observable<unknown>;

  /** For the phone's own screens, and for pages in another web view. */
  setCustomerProfile(profile: CustomerProfile): void;

  r47SiteCatalystCallState(context: string): void;
  r47SiteCatalystCallAction(action: string, context: string): void;
}

export type BarText = 'light' | 'dark';

export interface StatusBar {
  readonly statusBarHeight: number;
}

export type DeviceParameters = Readonly<Record<string, unknown>>;

/** Nothing in a browser. */
export const PHONE = new InjectionToken<Phone | undefined>('phone', {
  providedIn: 'root',
  factory: () => undefined,
});
