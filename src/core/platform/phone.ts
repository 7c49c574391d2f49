import { InjectionToken } from '@angular/core';
import type { Observable } from 'rxjs';

/** What the services of this folder ask of the phone app. Any call may throw on a phone that lacks it. */
export interface Phone {
  /** Colour as six hexadecimal digits. */
  setR47StatusBarchange(colour: string, text: BarText): void;
  getStatusBarHeight(): Observable<StatusBar>;
  setHideKeyboardAccessoryBar(hidden: 'true' | 'false'): Observable<unknown>;
  /** Whether the phone scrolls the page when its keyboard would cover the field. */
  keyboardDisableScroll(disabled: boolean): void;
  /** From now on the window hears when the phone's keyboard comes and goes. */
  initKeyboard(): void;
  r47SiteCatalystCallState(context: string): void;
  r47SiteCatalystCallAction(action: string, context: string): void;
}

export type BarText = 'light' | 'dark';

export interface StatusBar {
  readonly statusBarHeight: number;
}

/** Nothing in a browser. */
export const PHONE = new InjectionToken<Phone | undefined>('phone', {
  providedIn: 'root',
  factory: () => undefined,
});
