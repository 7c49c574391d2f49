/**
 * The format of design-system pages. A page is data: blocks of widgets, where their values come from, and what
 * happens when the customer acts. Page documents are written in it and the engine draws them.
 */
export interface PageDocument {
  /** The blocks of the page, top to bottom. */
  readonly widgets: readonly ContentWidget[];
  /** Events by the names that `layout-event` maps refer to. */
  readonly events?: Readonly<Record<string, MetaEvent>>;
  /** Lifecycles by the names that `layout-lifecycle` refers to. */
  readonly lifecycles?: Readonly<Record<string, LayoutLifecycle>>;
  /** "drawer": opens as a sheet over the page before it. */
  readonly viewmode?: 'drawer';
  readonly pageEvents?: Readonly<Partial<Record<PageEventKey, MetaEvent | PageEventAlias>>>;
  readonly sitecatalystOption?: SiteCatalystOption;
  /** The phone's fraud profiling runs while the page shows. */
  readonly tmxProfileEnabled?: boolean;
  readonly pageOptions?: {
    readonly header?: { readonly iconColor?: string };
    readonly hideBSHeader?: boolean;
  };
}

/** What happens to the page as a whole. */
export type PageEventKey =
  | '__backActionHandler'
  /** The customer closed the sheet with its button. */
  | '__drawerClosed'
  | '__pulldown'
  | '__pageRender'
  | 'appTipBtnHandler'
  | 'appTipCloseHandler';

/** Runs another page event in place of this one. */
export interface PageEventAlias {
  readonly type: 'alias';
  readonly alias: PageEventKey;
}

/** A block of the page, or a section or repeater of such blocks. */
export interface ContentWidget {
  readonly id?: string;
  /** Blocks that both have a number stand in its order. */
  readonly sequence?: number;
  readonly layoutType?: 'section' | 'repeater-layout';
  /** Of a section. */
  readonly header?: ContentWidget;
  readonly items?: readonly { readonly items?: readonly ContentWidget[] }[];
  /** Of a repeater. */
  readonly layoutIdMap?: Readonly<Record<string, unknown>>;
  readonly option?: Readonly<Record<string, unknown>>;
  readonly viewmode?: 'horizontal-view';
  readonly 'layout-structure'?: { readonly widget: readonly WidgetEntry[] };
  /** Names of the page's events by the block's own names for them; `__widget` holds those of the block itself. */
  readonly 'layout-event'?: Readonly<Record<string, string | Readonly<Record<string, string>>>>;
  /** The name of the page's lifecycle stands under any key. */
  readonly 'layout-lifecycle'?: Readonly<Record<string, string>>;
  /** Of a carousel. */
  readonly event?: Readonly<Partial<Record<'slideChange' | 'indexChange', MetaEvent>>>;
  /** Blocks to show instead, by the failure that the block reports. */
  readonly widgetOnFailure?: Readonly<Record<string, ContentWidget>>;
  /** Other accordions that open and close with this one. */
  readonly accordionRelationships?: readonly string[];
  readonly cssClass?: string;
  readonly cwHostAria?: Readonly<Record<string, unknown>>;
  readonly bsContent?: boolean;
  readonly disabled?: boolean;
  /** Blocks that show only when the customer pulls the page down. */
  readonly pullToShowWidgets?: readonly ContentWidget[];
  readonly autoplayInterval?: number;
}

/** A widget inside a block. */
export interface WidgetEntry {
  /** Name under which the widget class is registered. */
  readonly 'lib-ref': string;
  readonly id?: string;
  readonly role?: string;
  readonly cssClass?: string;
  readonly hidden?: boolean;
  /** Values of the widget's properties that never change. */
  readonly 'ui-field'?: Readonly<Record<string, unknown>>;
  /** What happens on the widget's events, by their type. */
  readonly events?: Readonly<Record<string, MetaEvent>>;
  readonly shimmerStatus?: string;
}

/** Where a block's values come from, and what else runs in its life. */
export interface LayoutLifecycle {
  readonly init?: {
    /** "inherit": from the block around it; "fdm-redux": from the domain store; else a provider function. */
    readonly type?: string;
    readonly 'service-name-method'?: ProviderFunction;
    readonly actions?: readonly { readonly action: string; readonly payload?: unknown }[];
    readonly data?: {
      /** Path of the part of the store. */
      readonly 'bind-scope'?: string;
      readonly response?: {
        readonly responseMapper?: ResponseMap;
        readonly metaBinding?: Readonly<Record<string, string>>;
      };
    };
    /** Path of the value whose coming ends the placeholder. */
    readonly 'shimmer-parameter'?: string;
  };
  readonly initResponseMap?: ResponseMap;
  readonly destroy?: { readonly type: 'fdm-service'; readonly methodName: ProviderFunction };
  readonly swiperIndexChange?: { readonly methodName: ProviderFunction };
  /** Decides whether the block shows. */
  readonly canActivate?: ProviderFunction | { readonly methodName: ProviderFunction };
}

/** Path of the value in the result, by widget id and property; group accordions nest one level deeper. */
export interface ResponseMap {
  readonly [name: string]: string | ResponseMap;
}

/** A provider's registered name, a colon and one of its methods. */
export type ProviderFunction = `${string}:${string}`;

/** A path into the widget's properties, or a record whose keys are such paths. */
export type ArgumentSpec = string | Readonly<Record<string, unknown>>;

/** What happens when the customer acts. */
export interface MetaEvent {
  readonly type?:
    | 'dynamic'
    | 'fileUpload'
    | 'linkoutR47'
    | 'linkoutKT'
    | 'linkoutNative'
    | 'linkoutKeslBAU'
    | 'native'
    | 'replaceDrawerLayout'
    | 'deeplink'
    | 'back';
  readonly 'service-name-method'?: ProviderFunction;
  /** The same under the name that some kinds use. */
  readonly methodName?: ProviderFunction;
  readonly 'service-arguments-mapper'?: readonly ArgumentSpec[];
  readonly argMap?: readonly ArgumentSpec[];
  /** What happens next, by the key that the provider function answers. */
  readonly 'dynamic-config'?: Readonly<Record<string, MetaEvent>>;
  /** Name of a shared configuration under `dynamic-config`. */
  readonly extendsConfig?: string;
  readonly isKvEnabled?: boolean;
  readonly splashOption?: Readonly<Record<string, unknown>>;
  readonly sitecatalystOption?: SiteCatalystOption;
  readonly expandBottomsheetOnEvent?: boolean;
  readonly 'additional-events'?: readonly { readonly type: string }[];
  readonly 'screen-event'?: {
    readonly type: 'ModalScreenOpen' | 'ModalScreenClose' | 'ModalScreenCloseAll';
    readonly length?: number;
  };
  readonly 'target-page'?: string;
  readonly 'target-page-theme'?: string;
  readonly headerText?: string;
  readonly 'header-text-method'?: ProviderFunction;
  readonly showBackArrow?: boolean;
  /** Further looks of the header of the sheet that opens. */
  readonly headerVariation?: string;
  readonly noofDots?: number;
  readonly dotProgress?: number;
  readonly progressSizeVariation?: string;
  readonly bannerImage?: string;
  readonly subTitleText?: string;
  readonly subTitleText2?: string;
  readonly longTitleText?: string;
  readonly imgBannerSrc?: string;
  readonly headerWidget?: unknown;
  readonly prgbarVariation?: string;
  readonly progressPercent?: number;
  readonly hideBSHeader?: boolean;
  readonly headerIconColor?: string;
  /** Where a link-out leads, and with what. */
  readonly options?: Readonly<Record<string, unknown>>;
  readonly linkoutOption?: Readonly<Record<string, unknown>>;
  /** File types that can be picked. */
  readonly accept?: string;
  /** Operation of the phone. */
  readonly methodname?: string;
  readonly arguments?: readonly ArgumentSpec[];
}

/** Tag of the page or event; "PAGELOAD" marks it as a page view. */
export interface SiteCatalystOption {
  readonly eventType?: 'PAGELOAD';
  readonly [option: string]: unknown;
}
