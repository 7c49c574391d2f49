/** From a view model to the inputs of a widget, and to what it tells the engine. */
import { memberAt } from '#base/member-at';
import { hasValue } from '#base/text';
import type { ContentTraits, MetaBinding } from '#core/domains/page';
import type { TooltipView } from './views';

export type Values = Readonly<Record<string, unknown>>;

/** With 1, the template of that name in the block's `widgetOnFailure` takes its place until another value comes. */
export interface FailureReport {
  readonly statusCode?: 0 | 1;
  readonly template?: string;
}

/** What any view model may hold for the engine, beside the values of its widgets. */
export interface Instructions extends FailureReport {
  /** Classes of its row; where the block is no list, of the block. */
  readonly _addClass?: readonly string[];
  readonly _removeClass?: readonly string[];
  /** Each takes the row, or the block that is no list, out of sight. */
  readonly dropWidget?: boolean;
  readonly disableComponent?: boolean;
  /** By the id of a widget: true hides it, false shows it. */
  readonly hiddenConfig?: Readonly<Record<string, boolean>>;
  /** Goes to the events and tags that ask for it. */
  readonly kvPayload?: object;
  /** By the names of the widgets' anchors. */
  readonly tooltipConfig?: Readonly<Record<string, TooltipView | undefined>>;
  /** At the anchor of another widget of the page. */
  readonly broadcastTooltip?: BroadcastTooltip;
  /** A picture above the page's blocks, over which they slide. */
  readonly celebratoryTheme?: { readonly image: string };
}

/** Shows once, however often it is asked for. */
export interface BroadcastTooltip {
  /** Ids of the block, of the widget in it, and the name of that widget's anchor. */
  readonly containerId: string;
  readonly basicWidgetId: string;
  readonly parentElementId: string;
  readonly content: string;
  /** Comes back with the tooltip's events. */
  readonly payload?: unknown;
}

export function instructionsOf(item: Values, metaBinding?: MetaBinding): Instructions {
  if (!metaBinding) return item;
  const renamed = Object.entries(metaBinding).map(([name, path]) => [
    name.replace(/Prop$/, ''),
    memberAt(item, path),
  ]);
  return { ...item, ...(Object.fromEntries(renamed) as Instructions) };
}

/** An element takes no name that is empty or has a blank. */
export const classesIn = (lists: readonly string[]): string[] => lists.join(' ').split(' ').filter(Boolean);

export interface Wiring {
  readonly inputs: ReadonlySet<string>;
  /** The inputs that the page has fixed. */
  readonly fixed: Values;
  /** Paths in the view model, by input. */
  readonly paths: Readonly<Record<string, string>>;
}

/** What a page says of the widget's other members would break it. */
export const inputsAmong = <Value>(
  fields: Readonly<Record<string, Value>> = {},
  inputs: ReadonlySet<string>,
): Readonly<Record<string, Value>> =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => inputs.has(name)));

/** The values that a view model has for one widget, by input. Of a field that it lacks it says nothing. */
export function valuesFor(item: Values, { inputs, fixed, paths }: Wiring): Values {
  const values: Record<string, unknown> = {};
  for (const name in item)
    if (inputs.has(name) && !(name in fixed) && !(name in paths)) values[name] = item[name];
  for (const [input, path] of Object.entries(paths))
    if (path.replace(/\..*/, '') in item) values[input] = memberAt(item, path);
  return values;
}

/** A list's items in the order in which they show. With a sequence, only those of the types that it names. */
export function inDisplayOrder(
  list: readonly unknown[],
  { displaySequence, tellsFacts }: Pick<ContentTraits, 'displaySequence' | 'tellsFacts'> = {},
): readonly Values[] {
  const items = list.filter(
    (item): item is Values => typeof item === 'object' && item !== null && !(tellsFacts && lacksValue(item)),
  );
  return displaySequence?.flatMap((type) => items.filter((item) => item['type'] === type)) ?? items;
}

/** One that bears a heading stays. */
const lacksValue = (fact: {
  readonly value?: string;
  readonly note?: string;
  readonly sectionTitle?: string;
}) => 'value' in fact && !hasValue(fact.value) && !fact.note && !fact.sectionTitle;
