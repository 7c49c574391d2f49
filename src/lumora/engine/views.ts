/** What the view models of headers, lists, accordions, tabs, repeaters and tooltips hold, beside the values of their widgets. */
import type { Aria } from '../primitives/core/aria';
import type { HeaderAria } from '../primitives/sheet-header/sheet-header';
import type { TooltipAria } from '../primitives/tooltip/tooltip';

export interface HeaderView {
  readonly titleText?: string;
  readonly subTitleText?: string;
  /** In place of what the page says. */
  readonly showBackArrow?: boolean;
  /** The sign of the header's action, where it changes. */
  readonly rightBtnIcon?: string;
  readonly a11yHeader?: HeaderAria & { readonly rightIcon?: readonly Aria[] };
  /** Points at the action; without one, at the title. */
  readonly headerTooltip?: TooltipView;
}

export interface ListEntry {
  /** A heading above it. */
  readonly sectionTitle?: string;
  /** Of that heading. */
  readonly a11yUIUXAria?: Aria;
  /** It could not be had: the block's failure shows in its place. */
  readonly error?: unknown;
}

export interface AccordionEntry<Page extends string = string> {
  /** The page that shows below it while it is open. Its blocks inherit the entry. */
  readonly accordionBody_layoutName?: Page;
  /** That page's colours, by the word behind "lumora-theme-"; else those of the page around it. */
  readonly accordionBody_layoutTheme?: string;
  /** The customer's choice holds until this changes. */
  readonly expanded?: boolean;
  /** False takes the arrow away. */
  readonly showIcon?: boolean;
  /** False: it stays as it is. */
  readonly togglable?: boolean;
}

export interface AccordionGroup<Entry = AccordionEntry> {
  readonly header?: object;
  readonly items: readonly Entry[];
  readonly footer?: object;
  /** A line follows. */
  readonly accGrSep?: boolean;
}

export interface AccordionToggle<Entry = AccordionEntry> {
  readonly isCollapsed: boolean;
  readonly bindedData: Entry;
}

export interface Tab<Page extends string = string> {
  readonly title: string;
  /** The page below the bar. Its blocks inherit the tab. */
  readonly item: { readonly layoutId: Page };
  /** The customer's choice holds until another tab says so. */
  readonly selected?: boolean;
  /** Points at this tab until one is chosen. */
  readonly tabsToolTip?: TooltipView;
}

export interface RepeaterEntry<Layout extends string = string> {
  readonly id: string;
  /** Which of the repeater's pages shows it. Its blocks inherit the entry. */
  readonly layout: Layout;
}

/** A view model's `tooltipConfig` has these by the names of a widget's anchors, such as "valueTooltip". */
export interface TooltipView {
  readonly showTooltip: boolean;
  readonly content?: string;
  readonly linkText?: string;
  readonly variation?: string;
  /** Without it, below; in the page's footer, above. */
  readonly position?: 'top' | 'bottom';
  /** Pixels by which the arrow stands right of the anchor's middle. */
  readonly notchOffset?: number;
  /** Only while the focus is in the widget. */
  readonly showOnFocus?: boolean;
  readonly a11yAria?: TooltipAria;
  /** Comes back with the tooltip's events. */
  readonly payload?: unknown;
}

export interface AppTipView {
  readonly title?: string;
  readonly message?: string;
  readonly buttonText?: string;
  /** Comes back with the tip's events. */
  readonly payload?: unknown;
}
