/** Lists that the bank gives page by page. One shows at a time; each of its rows opens something. */
import type { FlowReply } from '#base/flow';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { type Ask, askFor, fill, road } from './frame';
import renderList from './listed.hbs';

interface List<Reply, Item> {
  readonly placeId: string;
  /** Gives one page, by its `pageId`. */
  readonly step: Ask;
  /** The `screenName` under which the bank gives all pages but the first, if it has one of its own. */
  readonly nextScreen?: string;
  readonly itemsIn: (reply: Reply) => readonly Item[] | undefined;
  /** As "stock-list" takes it. */
  readonly rowOf: (item: Item) => object;
  readonly open: (item: Item) => void;
  /** Stands in place of an empty list. */
  readonly none: string;
  /** It changes while the customer looks, who can have it anew. */
  readonly isLive?: true;
}

interface Paged extends FlowReply {
  /** Pages count from 0. */
  readonly lastPageId?: number;
}

interface Shown {
  refresh: () => void;
  more: () => void;
  open: (index: number) => void;
}

const shown = road.keep((): Shown => ({ refresh: () => {}, more: () => {}, open: () => {} }));

/** Shows the first page, in place of whatever an earlier choice has left there. */
export function showList<Reply extends Paged, Item>(list: List<Reply, Item>): void {
  const { placeId, step, nextScreen = step.screenName, itemsIn, rowOf, open, none, isLive } = list;
  let items: readonly Item[] = [];
  const pageOf = (pageId: number): Ask => ({
    ...step,
    screenName: pageId > 0 ? nextScreen : step.screenName,
    fields: { ...step.fields, pageId: String(pageId) },
  });
  const show = (pageId: number) => (reply: FlowReply) => {
    const before = items.length;
    items = [...items, ...(itemsIn(reply as Reply) ?? [])];
    const { lastPageId = 0 } = reply as Reply;
    draw(placeId, renderList({ rows: items.map(rowOf), hasMore: pageId < lastPageId, none, isLive }));
    // Whoever has asked for more reads on there.
    if (before > 0) rowsIn(placeId)[before]?.focus({ preventScroll: true });
    Object.assign(shown(), {
      refresh: () => showList(list),
      more: () => askFor(pageOf(pageId + 1), show(pageId + 1)),
      open: (index: number) => items.slice(index, index + 1).forEach(open),
    });
  };
  fill(placeId, pageOf(0), show(0));
}

const rowsIn = (placeId: string) => document.querySelectorAll<HTMLElement>(`#${placeId} .stock-listed`);

bind(document, {
  'tap .stock-part [data-refresh]': () => shown().refresh(),
  'tap .stock-listed': ({ dataset }) => shown().open(Number(dataset['index'])),
  'tap .stock-part [data-more]': () => shown().more(),
});
