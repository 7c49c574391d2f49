/** What the compiler knows of a widget from its class, for those who write pages. */
import type { Observable } from 'rxjs';

type SetByEngine =
  | `__${string}__`
  | 'blockedByEngine'
  | 'staysWhenDisabled'
  | 'responseMapper'
  | 'zIndex'
  | 'uiField'
  | 'nestedIn'
  | 'uiuxWhitelistedClickEvents';
type Machinery = Observable<unknown> | ((...values: never[]) => unknown);

/** What a page can give a widget, and read from it for a provider's arguments. */
export type InputsOf<Widget> = {
  [
    Name in keyof Widget as Name extends SetByEngine ? never : Widget[Name] extends Machinery ? never : Name
  ]?: Widget[Name];
};

/** The types of the events that a widget reports. */
export type EventsOf<Widget> = Widget extends {
  readonly events: Observable<infer Event extends { readonly type: string }>;
}
  ? Event['type']
  : never;
