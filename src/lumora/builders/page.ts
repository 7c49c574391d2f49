import type {
  Block,
  FrameOptions,
  PageDocument,
  PageRule,
  PageTraits,
  TooltipEvent,
} from '#core/domains/page';
import type { Header } from '#core/domains/meta-event';
import type { AppTipView, HeaderView } from '../engine/views';
import { a11yHeaderText } from '../providers/a11y';
import type { PageEntry } from '../providers/calls';
import { eventOf, eventsOf, type Offer, type Step } from './needs';
import type { Caption, Method } from './provider';
import { type TagOf, tagOption } from './tags';

/** A step that needs nothing of what sets it off. */
export type PageStep = Step<Offer<object>>;

export interface PageOptions
  extends
    Pick<PageTraits, 'secured' | 'standsIn' | 'tmxProfileEnabled'>,
    Pick<FrameOptions, 'showBackToTopAfter' | 'backToTopText' | 'scrollIndicator'> {
  readonly title?: Caption;
  /** In place of `title`, for one that changes. */
  readonly titleFrom?: Method<() => string | HeaderView>;
  /** The button at the header's end. A sign alone needs a `label`. */
  readonly action?: FrameOptions['headerAction'] & { readonly onTap: PageStep };
  /** What happens on the events of the header's tooltip. */
  readonly onTooltip?: Readonly<Partial<Record<TooltipEvent, Step<Offer<{ readonly payload: unknown }>>>>>;
  /** The header's further looks. */
  readonly header?: Omit<Header, 'headerText' | 'header-text-method'>;
  /** Sent as a page view when the page shows. */
  readonly tag?: TagOf<undefined>;
  /** Runs first, however the page is opened. The page shows only where this leads to `enter`. */
  readonly entry?: Step<Offer<PageEntry>>;
  /** Leaves blocks out, or changes their carousels, by their ids: `ruling(ids, method)`. */
  readonly pageRule?: Pick<PageTraits, 'pageRule' | 'ruledIds'>;
  readonly blocks: readonly Block[];
  /** Stay in sight above and below the blocks. */
  readonly pinned?: readonly Block[];
  readonly footer?: readonly Block[];
  /** In place of the usual step back. */
  readonly onBack?: PageStep;
  /** The customer has closed the sheet with its button. */
  readonly onClosed?: PageStep;
  readonly onPullDown?: PageStep;
  readonly onShown?: PageStep;
  /** The customer has seen as much as `scrollIndicator` asks; without one, all. */
  readonly onRead?: PageStep;
  /** It goes after either step, unless that ends in the outcome "keep". */
  readonly appTip?: {
    readonly from: Method<() => AppTipView | null | undefined>;
    /** Id of the block at which it points. */
    readonly at?: string;
    readonly onButton?: Step<Offer<{ readonly payload: unknown }>>;
    readonly onClose?: Step<Offer<{ readonly payload: unknown }>>;
  };
}

export function page(options: PageOptions): PageDocument {
  const { title, titleFrom, header, tag, entry, blocks, onBack, onClosed, onPullDown, onShown, ...further } =
    options;
  const {
    onRead,
    appTip,
    showBackToTopAfter,
    backToTopText,
    scrollIndicator,
    action,
    onTooltip,
    pageRule,
    ...traits
  } = further;
  const document: PageDocument = {
    ...traits,
    ...pageRule,
    entry: entry && eventOf(entry),
    widgets: blocks,
    sitecatalystOption: tag && tagOption(tag),
    pageOptions: {
      header: { headerText: title, 'header-text-method': titleFrom, ...header },
      headerAction: action && { icon: action.icon, text: action.text, label: action.label },
      appTip: appTip && { method: appTip.from, relativeWidgetId: appTip.at },
      showBackToTopAfter,
      backToTopText,
      scrollIndicator: scrollIndicator ?? (onRead && { triggerPercentage: 100 }),
    },
    pageEvents: eventsOf({
      __backActionHandler: onBack,
      __drawerClosed: onClosed,
      __pulldown: onPullDown,
      __pageRender: onShown,
      __scrollCompleted: onRead,
      __headerAction: action?.onTap,
      ...onTooltip,
      appTipBtnHandler: appTip?.onButton,
      appTipCloseHandler: appTip?.onClose,
    }),
  };
  // Without all that was left open.
  return JSON.parse(JSON.stringify(document)) as PageDocument;
}

/** Lets a page of any shape open over the one before it. */
export const asSheet = (document: PageDocument): PageDocument => ({ ...document, viewmode: 'drawer' });

export const sheet = (options: PageOptions): PageDocument => asSheet(page(options));

/** A title and the way out, which names itself to screen readers. */
export const header = (title: Caption, way: 'back' | 'close'): Header => ({
  headerText: title,
  showBackArrow: way === 'back',
  a11yHeader: { headerText: a11yHeaderText(title) },
});

/** What screen readers call the way out of a page, where the market has a word of its own for it. */
export const wayOut = (ariaLabel: Caption) => ({ a11yHeader: { leftIcon: { ariaLabel } } });

/** The method may name these blocks and no others; the test over all pages sees to it that the page has them. */
export const ruling = <const Id extends string>(
  ruledIds: readonly Id[],
  pageRule: NoInfer<Method<() => (PageRule & { readonly exclusionIds?: readonly Id[] }) | null | undefined>>,
): PageOptions['pageRule'] => ({ pageRule, ruledIds });
