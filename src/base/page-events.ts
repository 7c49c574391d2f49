/**
 * The document events through which the legacy pages, the container and the design-system engine meet.
 * Nothing else passes between the generations but these and the members of `KT` in `legacy-record.ts`.
 */
export interface PageEvents {
  /** The container's main script is loaded and its app can be started. */
  'container:lazyAppLoaded': ContainerApp;
  /** The container shows its dashboard or its native menu: the legacy side brings up the container's page. */
  'container:r47Dashboard': undefined;
  'container:r47NativeMenu': undefined;
  /** The container leaves for the legacy side, which then shows its blank view. */
  'container:backNative': undefined;
  /** The container leaves for the legacy side when the blank view cannot be shown. */
  'r47:backToKT': undefined;
  /** News of the legacy side for the container. */
  'container:KTCommunication': LegacyNews;
  /** The legacy session has ended. */
  'r47:KTSessionExpired': undefined;
  /** A design-system page hands the customer to a legacy screen. */
  'kt:navigate': LegacyTarget;
}

export interface ContainerApp {
  /** Starts the app; the promise settles once its first screen can draw. */
  bootstrap(): Promise<unknown>;
}

export type LegacyNews =
  | {
      readonly type: 'lumoraDeeplinkFromKT';
      readonly deepLinkKey: string;
      readonly isHideScreenShotFromKT?: boolean;
      readonly [extra: string]: unknown;
    }
  /** A deep link has come to the legacy pages: the first of these features that the market has, or else the last. */
  | {
      readonly type: 'deepLink';
      readonly links: readonly [string, ...string[]];
      readonly params?: Readonly<Record<string, unknown>>;
    }
  | { readonly type: 'lumoraToKtLoaded' }
  /** The customer is done with the legacy screen that a design-system page has led him to. */
  | { readonly type: 'lumoraBackFromKT' }
  /** For the container's store of the customer. */
  | {
      readonly type: 'customerStore';
      readonly key: 'redirectionModule' | 'selectedCardId';
      readonly value: string;
    }
  | { readonly type: 'updateKTE2EDetails' }
  /** The customer has come in at a legacy page, and sees his accounts there. */
  | { readonly type: 'signedOn' }
  | { readonly type: 'applePayDc'; readonly cardNumber: string };

export interface LegacyTarget {
  readonly isFromLumora: boolean;
  /** Key of the legacy screen. */
  readonly screen: string;
  readonly loadE2E: boolean;
  readonly sessionInterdictionDone: boolean;
  readonly isHRTLogin: boolean;
  readonly extra?: unknown;
}

type PageEventName = keyof PageEvents;

type Detail<Name extends PageEventName> = PageEvents[Name] extends undefined
  ? []
  : [detail: PageEvents[Name]];

export function sendPageEvent<Name extends PageEventName>(
  document: EventTarget,
  name: Name,
  ...[detail]: Detail<Name>
): void {
  document.dispatchEvent(new CustomEvent(name, { detail }));
}

/** Listens until the returned function is called. */
export function onPageEvent<Name extends PageEventName>(
  document: EventTarget,
  name: Name,
  listener: (detail: PageEvents[Name]) => void,
): () => void {
  const handle = (event: Event) => listener((event as CustomEvent<PageEvents[Name]>).detail);
  document.addEventListener(name, handle);
  return () => document.removeEventListener(name, handle);
}
