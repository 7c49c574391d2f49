/** What happens when the customer acts on a design-system page. */

export type MetaEvent = EventTraits & EventKind;

/** What any event may do first, in this order. */
export interface EventTraits {
  readonly sitecatalystOption?: SiteCatalystOption;
  readonly expandBottomsheetOnEvent?: boolean;
  readonly 'additional-events'?: readonly { readonly type: 'CLOSEDRAWER' | 'CLOSEALLDRAWER' }[];
}

type EventKind =
  /** Nothing more happens. */
  | { readonly type: 'stay' }
  /** The page whose entry has led here shows. */
  | { readonly type: 'enter' }
  | { readonly type: 'back' }
  /** Ends the road, and leads back to where it was begun. */
  | { readonly type: 'leave' }
  | { readonly type: 'modal'; readonly 'screen-event': ScreenEvent }
  /** Tells whoever has put the page in the customer's way that it is done, with the `args` of the outcome before. */
  | { readonly type: 'answer' }
  /** Draws a page inside the block. With `source` and `destination` the app hears of it. */
  | {
      readonly type: 'includeLayout';
      readonly 'target-page': string;
      readonly source?: string;
      readonly destination?: string;
    }
  | OpenEvent
  | DynamicEvent
  | FileUploadEvent
  /** To a container screen, a legacy page, a screen of the phone, or along a link of the design system. */
  | { readonly type: 'linkoutR47'; readonly options: LinkOptions }
  | { readonly type: 'linkoutKT'; readonly options: LinkOptions & { readonly loader?: LinkLoader } }
  /** Some of the phone's screens take a bare text in place of parameters. */
  | { readonly type: 'linkoutNative'; readonly options: LinkOptions & { readonly text?: string } }
  | { readonly type: 'deepDrop'; readonly options: LinkOptions }
  /** To a page of the desktop site; the link is its path. */
  | { readonly type: 'linkoutKeslBAU'; readonly options: LinkOptions }
  /** An operation of the phone. */
  | { readonly type: 'native'; readonly methodname: string; readonly arguments?: readonly ArgumentSpec[] }
  /** The phone opens the link that the provider answers, as it opens that of a push message. */
  | {
      readonly type: 'deeplink';
      readonly methodName: ProviderFunction;
      readonly argMap?: readonly ArgumentSpec[];
    };

export type EventOf<Type extends MetaEvent['type']> = MetaEvent & { readonly type: Type };

export interface OpenEvent {
  /** "replaceDrawerLayout": a sheet takes the place of the one that shows, or a page that of the page. */
  readonly type: 'open' | 'replaceDrawerLayout';
  readonly 'target-page': string;
  readonly header?: Header;
}

/** The head of a page or sheet. The event that opens the page may say otherwise, field by field. */
export interface Header {
  readonly headerText?: string;
  /** Answers a text or a `HeaderView`. Every value changes the header, and nothing else. */
  readonly 'header-text-method'?: ProviderFunction;
  /** Leads back; without it the header closes. */
  readonly showBackArrow?: boolean;
  /** What screen readers say of the title and of the way out, where that is not what they show. */
  readonly a11yHeader?: Readonly<Partial<Record<'headerText' | 'leftIcon', { readonly ariaLabel?: string }>>>;
  readonly hideBSHeader?: boolean;
  readonly headerVariation?: string;
  readonly headerIconColor?: string;
  /** A `ContentWidget` that stays in sight below it. */
  readonly headerWidget?: object;
  /** The whole page's colours, by the word behind "lumora-theme-"; else the customer's. */
  readonly 'target-page-theme'?: string;
  readonly subTitleText?: string;
  readonly subTitleText2?: string;
  readonly longTitleText?: string;
  readonly bannerImage?: string;
  readonly imgBannerSrc?: string;

  /** How far the customer has come, as dots ... */
  readonly noofDots?: number;
  readonly dotProgress?: number;
  readonly progressSizeVariation?: string;
  /** ... or as a bar. */
  readonly progressPercent?: number;
  readonly prgbarVariation?: string;
}

/** Calls a provider with the mapped arguments and then the event, and goes on by its answer. */
interface DynamicEvent {
  readonly type: 'dynamic';
  readonly 'service-name-method': ProviderFunction;
  readonly 'service-arguments-mapper'?: readonly ArgumentSpec[];
  /** The view model's `kvPayload` follows as the last argument. */
  readonly isKvEnabled?: boolean;
  readonly splashOption?: SplashOption;
  readonly 'dynamic-config': Outcomes;
}

interface FileUploadEvent {
  readonly type: 'fileUpload';
  readonly accept: string;
  readonly methodName: ProviderFunction;
  readonly argMap?: readonly ArgumentSpec[];
  readonly 'dynamic-config': Outcomes;
}

/** What happens next, by the key that the provider answers. "" is for an answer without one, "error" for a failure. */
export type Outcomes = Readonly<Record<string, MetaEvent>>;

/** A provider's registered name, a colon and one of its methods. */
export type ProviderFunction = `${string}:${string}`;

/** A path into the widget, where "payload" is the event's; or a record whose keys are such paths. */
export type ArgumentSpec = string | Readonly<Record<string, unknown>>;

/** A modal screen fills the screen over the page, which stays as it is. */
export type ScreenEvent = ScreenOpening | ScreenClosing;

export interface ScreenOpening {
  readonly type: 'ModalScreenOpen';
  readonly 'target-page': string;
}

export interface ScreenClosing {
  readonly type: 'ModalScreenClose' | 'ModalScreenCloseAll';
  /** How many screens close. */
  readonly length?: number;
}

export interface LinkOptions {
  readonly link: string;
  readonly params?: Readonly<Record<string, unknown>>;
  /** Asks a provider for the parameters, with the event's payload. */
  readonly argConfig?: {
    readonly methodName: ProviderFunction;
    /** In place of the payload it gets `{ schema, args: { forwardedResult, eventPayload } }`. */
    readonly withArgs?: boolean;
    readonly isKvEnabled?: boolean;
  };
}

/** The phone covers the hand-over with a picture of the page, for so many milliseconds. */
export interface LinkLoader {
  readonly enabled: boolean;
  readonly timeout?: number;
}

export interface Splash {
  readonly message?: string;
  readonly loader?: boolean;
  readonly version?: 'v1' | 'v2';
  readonly splashAria?: Readonly<Record<string, unknown>>;
}

export type SplashOption =
  | ({ readonly type: 'static' } & Splash)
  | { readonly type: 'fdm-service'; readonly methodName: ProviderFunction };

/** One tag for the bank's analytics. Members of `overwriteData` may stand in groups, one level deep. */
export interface SiteCatalystData {
  readonly overwriteData: Readonly<Record<string, TagValue | Readonly<Record<string, TagValue>>>>;
  readonly action?: string;
  /** Some markets have a record of their own for it. */
  readonly upgrade?: TagUpgrade;
}

/** Under which names a market's rules have the record, and what stands there for "${name}". */
export interface TagUpgrade {
  readonly module: string;
  readonly key: string;
  readonly values?: Readonly<Record<string, string>>;
}

type TagValue = string | number | boolean | null | undefined;

/** The tag itself, or the provider function that makes it. "PAGELOAD" marks that of an event as a page view. */
export type SiteCatalystOption = { readonly eventType?: 'PAGELOAD' } & (
  SiteCatalystData | { readonly methodName: ProviderFunction }
);
