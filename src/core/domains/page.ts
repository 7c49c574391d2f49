/**
 * The format of design-system pages. A page is plain data that survives JSON: blocks of widgets, where their values
 * come from, and what happens when the customer acts. The builders of `#lumora/builders` write it, the engine draws
 * it. In any text of a page, "{{module/page/key}}" stands for that content, "{{country}}" and "{{language}}" for
 * the customer's.
 */
import type { Header, MetaEvent, ProviderFunction, SiteCatalystOption } from './meta-event';

export interface PageDocument extends PageTraits {
  /** Top to bottom. */
  readonly widgets: readonly Block[];
  /** Stay in sight above and below the blocks that scroll. */
  readonly pinned?: readonly Block[];
  readonly footer?: readonly Block[];
  /** What several blocks share, by the names under which they refer to it. */
  readonly events?: Readonly<Record<string, MetaEvent>>;
  readonly lifecycles?: Readonly<Record<string, LayoutLifecycle>>;
}

/** All that a page says of itself, beside its blocks. */
export interface PageTraits {
  /** "drawer": opens as a sheet over the page before it. */
  readonly viewmode?: 'drawer';
  /** Runs with `{ params }` before the page shows, which it does only if this leads to an "enter" event. */
  readonly entry?: MetaEvent;
  /** Asked after the entry. Answers a `PageRule`. */
  readonly pageRule?: ProviderFunction;
  readonly pageEvents?: Readonly<Partial<Record<PageEventKey, MetaEvent | PageEventAlias>>>;
  /** The blocks that its rule may name. */
  readonly ruledIds?: readonly string[];
  /** The page view. */
  readonly sitecatalystOption?: SiteCatalystOption;
  /** The phone's fraud profiling runs while the page shows. */
  readonly tmxProfileEnabled?: boolean;
  /** Shows card numbers or takes a PIN: the phone makes no pictures of it, whatever the market's rules say. */
  readonly secured?: boolean;
  /**
   * In the place of a page that could not show. Once another one shows, no way leads back here. "midway": in the middle
   * of a road, which waits for whoever leads on from here.
   */
  readonly standsIn?: boolean | 'midway';
  readonly pageOptions?: FrameOptions;
  /** For providers, which get both in `$metadata$`. */
  readonly layoutVersion?: string;
  readonly layoutMinorVersion?: string;
}

/** How the page differs for this customer, by the ids of its blocks. */
export interface PageRule {
  /** These are left out. */
  readonly exclusionIds?: readonly string[];
  /** So are these parts of its frame. */
  readonly exclusions?: readonly ('headerAction' | 'showBackToTopAfter')[];
  /** These carousels have other options than the page gives them. */
  readonly widgetOverrides?: Readonly<Record<string, CarouselOptions>>;
}

export interface FrameOptions {
  readonly header?: Header;
  /** The button at the header's end: a sign, words, or both. A tap is the page event "__headerAction". */
  readonly headerAction?: { readonly icon?: string; readonly text?: string; readonly label?: string };
  /** The method answers the tip, or nothing. It points at the block of that id, else it floats above the footer. */
  readonly appTip?: { readonly method: ProviderFunction; readonly relativeWidgetId?: string };
  /** Pixels of scrolling after which a button leads back to the top. */
  readonly showBackToTopAfter?: number;
  /** On that button, in place of the usual words. */
  readonly backToTopText?: string;
  /** A button leads on until the customer has seen so many per cent of the page. */
  readonly scrollIndicator?: { readonly triggerPercentage: number; readonly hiddenUi?: boolean };
}

/** What happens to the page as a whole. */
export type PageEventKey =
  | '__backActionHandler'
  /** The customer closed the sheet with its button. */
  | '__drawerClosed'
  | '__pulldown'
  | '__pageRender'
  /** The customer has seen as much as `scrollIndicator` asks. */
  | '__scrollCompleted'
  | '__headerAction'
  | 'appTipBtnHandler'
  | 'appTipCloseHandler'
  /** Of the header's tooltip. */
  | TooltipEvent;

export type TooltipEvent = 'tooltipOpenEvent' | 'tooltipClosure' | 'tooltipLinkClickEvent';

/** Runs another page event in place of this one. */
export interface PageEventAlias {
  readonly type: 'alias';
  readonly alias: PageEventKey;
}

export type Block<Content = ContentWidget> = Content | Section<Content> | Repeater;

interface Placed {
  /** Unique in the page. A block that nobody refers to needs none. */
  readonly id?: string;
  /** Blocks that have a number stand in its order; the others keep their places. */
  readonly sequence?: number;
  readonly cssClass?: string;
}

/** Groups of blocks under one heading. */
export interface Section<Content = ContentWidget> extends Placed {
  readonly layoutType: 'section';
  readonly displayAs?: 'nestedCardView';
  readonly header?: Content;
  readonly items: readonly ItemGroup<Content>[];
}

export interface ItemGroup<Content = ContentWidget> {
  readonly id?: string;
  readonly layoutType?: 'card' | 'acrd-card' | 'scroller-x-view';
  readonly cssClass?: string;
  readonly items: readonly Content[];
}

/** Draws a page inside the page for each entry of a list. */
export interface Repeater extends Placed {
  readonly layoutType: 'repeater-layout';
  /** Page ids, by the `layout` that an entry names. */
  readonly layoutIdMap: Readonly<Record<string, string>>;
  /** Where the entries come from. */
  readonly option: Init;
}

/** Widgets that are filled from one source. A list draws them once for each of its items. */
export interface ContentWidget extends ContentTraits {
  /** Events of the block, and of all its widgets that have none of their own for the type; or their names. */
  readonly 'layout-event'?: Readonly<Record<string, MetaEvent | string>>;
  readonly 'layout-lifecycle'?: LayoutLifecycle | string;
  /** What to show when the source fails: by the bank's error code, else "error", which also shows a failed entry. */
  readonly widgetOnFailure?: Readonly<Record<string, ContentWidget>>;
  /** Blocks that show only when the customer pulls the page down. */
  readonly pullToShowWidgets?: readonly ContentWidget[];
}

/** What of a block needs no preparation. */
export interface ContentTraits extends Placed {
  readonly layoutType?: undefined;
  readonly 'layout-structure': { readonly widget: readonly WidgetEntry[] };
  /** How a list is drawn; without it, row below row. */
  readonly viewmode?: 'horizontal-view' | 'scroller-x-view' | 'accordion' | 'tabs';
  /** Only the items with these values of `type` show, in this order. */
  readonly displaySequence?: readonly string[];
  /** The list tells facts: one whose `value` is missing has no row. */
  readonly tellsFacts?: boolean;
  /** An empty list counts as not there yet. */
  readonly shimmerOnEmpty?: boolean;
  readonly swiper?: CarouselOptions;
  /** The groups of an accordion stand apart. */
  readonly accordionGroupSpacedFlag?: boolean;
  /** What screen readers say of the buttons that open its entries, before the entry's own words. */
  readonly accordionAria?: Named;
  /** Ids of the accordions that open and close with this one. */
  readonly accordionRelationships?: readonly string[];
  /** A tab's page keeps all that it holds while another shows. */
  readonly enableTabCache?: boolean;
  /** The tabs share the width equally. */
  readonly isEqualTabs?: boolean;
  /** Attributes of the block's element, such as "role" and "aria-label". */
  readonly cwHostAria?: Readonly<Record<string, string | number | boolean>>;
  /** It scrolls by itself: where its sheet is lowered, it goes back to its top. */
  readonly bsContent?: boolean;
  /** Does not show until `canActivate` says so. */
  readonly disabled?: boolean;
}

export interface CarouselOptions {
  readonly swiperVariation?: string;
  /** False takes the dots away. */
  readonly paginationEnabled?: boolean;
  /** With names for them, buttons lead to the slides before and after. */
  readonly swiperAria?: Named & { readonly leftBtnAria?: Named; readonly rightBtnAria?: Named };
  /** Milliseconds for which each slide shows when the carousel plays by itself. */
  readonly autoplayInterval?: number;
  /** Goes out with each slide on which the customer rests. A method that makes it gets `{ index }`. */
  readonly sitecatalystOption?: SiteCatalystOption;
}

interface Named {
  readonly ariaLabel?: string;
}

/** A widget inside a block. */
export interface WidgetEntry {
  /** Name under which the widget class is registered. */
  readonly 'lib-ref': string;
  /** Unique in the block. */
  readonly id: string;
  /** The part of its block's view in which it stands, such as "accordionHeader". */
  readonly role?: string;
  readonly cssClass?: string;
  /** Does not show until `hiddenConfig` of the block's values says so. */
  readonly hidden?: boolean;
  /** Values of the widget's inputs that the page fixes. */
  readonly 'ui-field'?: Readonly<Record<string, unknown>>;
  /** What happens on the widget's events, by their type. */
  readonly events?: Readonly<Record<string, MetaEvent>>;
  /** With it the widget is its own placeholder, and has this status until its values come. */
  readonly shimmerStatus?: string;
  /** The bank has laid it out, and may have given it what it can't draw. */
  readonly isServed?: boolean;
}

/** Where a block's values come from, and what else runs in its life. */
export interface LayoutLifecycle {
  readonly init?: Init;
  readonly responseMapper?: ResponseMap;
  /** The widgets get nothing but what it names. */
  readonly isMapComplete?: boolean;
  readonly metaBinding?: MetaBinding;
  /** Decides whether the block shows, for as long as it answers. */
  readonly canActivate?: ProviderFunction;
  /** Asked with `{ currentIndex }` for further values of the slide that has come into view. */
  readonly swiperIndexChange?: ProviderFunction;
  /** Called when the block goes. */
  readonly destroy?: ProviderFunction;
}

export type Init =
  | {
      readonly type: 'fdm-service';
      readonly 'service-name-method': ProviderFunction;
      /** What the method answers is this one field of the view model. */
      readonly into?: string;
    }
  /** What the page around this page has handed down, or one field of it. Where that is nothing, it is `otherwise`. */
  | { readonly type: 'inherit'; readonly field?: string; readonly otherwise?: Init }
  | { readonly type: 'static'; readonly value: object }
  | {
      readonly type: 'fdm-redux';
      /** Dispatched first: a slice's name, a colon and one of its actions. */
      readonly actions?: readonly { readonly action: string; readonly payload?: unknown }[];
      /** Path in the domain store, such as "cards.data.list". Without it, the whole store. */
      readonly 'bind-scope'?: string;
      /** The placeholder stays until the value, or a list's first item, has something at this path. */
      readonly 'shimmer-parameter'?: string;
    };

/**
 * Paths in the block's values, by widget id and input. An input that is neither mapped nor fixed gets the value
 * of its own name.
 */
export type ResponseMap = Readonly<Record<string, Readonly<Record<string, string>>>>;

/** Paths of a view model's instructions to the engine, where they don't go by their usual names. */
export type MetaBinding = Readonly<
  Partial<
    Record<
      | `${'kvPayload' | 'tooltipConfig' | 'hiddenConfig' | 'dropWidget' | 'celebratoryTheme'}Prop`
      /** Whether a line follows a group of an accordion. */
      | 'accordionGroupSeperation',
      string
    >
  >
>;
