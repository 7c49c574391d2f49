/*
 * Turns a page document and the rule's answer into what the engine draws. Each list of blocks is
 * first filtered by the rule, then put in sequence, and the main one is then grouped into cards,
 * unless the page is a drawer. Only after that are blocks processed one by one, getting ids,
 * overrides and the events and lifecycles they name. The order matters: cards depend on which rows
 * end up next to one another.
 */
import type { MetaEvent } from '#core/domains/meta-event';
import type {
  Block,
  ContentTraits,
  ContentWidget,
  LayoutLifecycle,
  PageDocument,
  PageRule,
  PageTraits,
} from '#core/domains/page';

/** A page as the engine draws it: in order, with its words, and with no name left to look up. */
export interface PreparedPage extends PageTraits {
  readonly id: string;
  readonly preparedWidgets: readonly PreparedBlock[];
  readonly pinned: readonly PreparedBlock[];
  readonly footer: readonly PreparedBlock[];
}

export type PreparedBlock = Block<PreparedWidget> & { readonly id: string };

export interface PreparedWidget extends ContentTraits {
  readonly id: string;
  readonly 'layout-event': Readonly<Record<string, MetaEvent>>;
  readonly 'layout-lifecycle': LayoutLifecycle;
  readonly widgetOnFailure: Readonly<Record<string, PreparedWidget>>;
  readonly pullToShowWidgets: readonly PreparedWidget[];
}

/** The rule holds for blocks wherever they stand. The document stays as it is. */
export function preparePage(
  id: string,
  document: PageDocument,
  { exclusionIds = [], exclusions = [], widgetOverrides = {} }: PageRule = {},
): PreparedPage {
  const { widgets, pinned = [], footer = [], events = {}, lifecycles = {}, ...traits } = document;
  const isWanted = (block: Block) => !exclusionIds.includes(block.id ?? '');
  const isSheet = traits.viewmode === 'drawer';
  // One counter runs through the whole page, so made-up ids don't clash with one another: a
  // section without an id may be "section-0" and its first group "group-1".
  let count = 0;
  const idOf = (part: { readonly id?: string }, kind: string) => part.id ?? `${kind}-${count++}`;

  const inOrder = (blocks: readonly Block[]) => inSequence(blocks.filter(isWanted));
  const processWidgetDefs = (blocks: readonly Block[]) => blocks.map(processBlock);
  const processAll = (blocks: readonly ContentWidget[]) => blocks.filter(isWanted).map(processWidgetDef);

  function processBlock(block: Block): PreparedBlock {
    if (block.layoutType === undefined) return processWidgetDef(block);
    if (block.layoutType === 'repeater-layout') return { ...block, id: idOf(block, 'repeater') };
    // An excluded header becomes undefined. Groups are not filtered themselves, so one whose items
    // are all excluded stays, empty.
    return {
      ...block,
      id: idOf(block, 'section'),
      header: block.header && processAll([block.header])[0],
      items: block.items.map((group) => ({
        ...group,
        id: idOf(group, 'group'),
        items: processAll(group.items),
      })),
    };
  }

  function processWidgetDef(block: ContentWidget): PreparedWidget {
    const overrides = widgetOverrides[block.id ?? ''];
    return {
      ...block,
      id: idOf(block, block['layout-structure'].widget[0]?.['lib-ref'] ?? 'block'),
      ...(overrides && { swiper: { ...block.swiper, ...overrides } }),
      'layout-event': mapValues(block['layout-event'], (event) => resolve(event, events)),
      'layout-lifecycle': resolve(block['layout-lifecycle'] ?? {}, lifecycles),
      widgetOnFailure: mapValues(block.widgetOnFailure, processWidgetDef),
      pullToShowWidgets: processAll(block.pullToShowWidgets ?? []),
    };
  }

  return {
    ...traits,
    id,
    pageOptions: {
      ...traits.pageOptions,
      ...Object.fromEntries(exclusions.map((part) => [part, undefined])),
    },
    preparedWidgets: processWidgetDefs(isSheet ? inOrder(widgets) : onCards(inOrder(widgets))),
    pinned: processWidgetDefs(inOrder(pinned)),
    footer: processWidgetDefs(inOrder(footer)),
  };
}

/** Rows that follow one another lie on one card, as everywhere in the app. A sheet is such a card itself. */
function onCards(blocks: readonly Block[]): readonly Block[] {
  const placed: Block[] = [];
  // The card holds this very array, so rows pushed later land on the card already placed. That is
  // why a block in between starts a new array: emptying the old one would empty the card. Row,
  // row, heading, row gives a card of two, the heading and a card of one.
  let rows: ContentWidget[] = [];
  for (const block of blocks) {
    if (!isRow(block)) {
      placed.push(block);
      rows = [];
    } else if (rows.push(block) === 1) {
      placed.push({ layoutType: 'section', items: [{ layoutType: 'card', items: rows }] });
    }
  }
  return placed;
}

const isRow = (block: Block): block is ContentWidget =>
  block.layoutType === undefined &&
  !block.viewmode &&
  !block.pullToShowWidgets &&
  block['layout-structure'].widget.length > 0 &&
  block['layout-structure'].widget.every(
    ({ 'lib-ref': widget, 'ui-field': { variation } = {} }) =>
      widget === 'v2-option-picker' || (typeof variation === 'string' && variation.includes('divider')),
  );

/** The numbered blocks change places among themselves only. */
function inSequence(blocks: readonly Block[]): readonly Block[] {
  // `filter` makes a new array, so sorting it in place leaves the document's order alone. Equal
  // numbers keep the order they had. With 5, none, 2, 1 the places are filled as 1, none, 2, 5.
  const numbered = blocks.filter(({ sequence }) => sequence !== undefined);
  numbered.sort((one, other) => Number(one.sequence) - Number(other.sequence));
  return blocks.map((block) => (block.sequence === undefined ? block : (numbered.shift() ?? block)));
}

function resolve<Thing extends object>(given: Thing | string, table: Readonly<Record<string, Thing>>): Thing {
  if (typeof given !== 'string') return given;
  const thing = table[given];
  // A missing name fails the whole page instead of leaving a block that does nothing when tapped.
  if (!thing) throw new Error(`The page has nothing of the name "${given}"`);
  return thing;
}

const mapValues = <From, To>(record: Readonly<Record<string, From>> = {}, change: (value: From) => To) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));
