/** Lists, many of which the bank gives page by page. One shows at a time; each of its rows opens something. */
import { isSame } from '#base/same';
import { numberIn } from '#base/told';
import { bind } from '#legacy/toolkit/elements';
import { draw } from '#legacy/toolkit/templates';
import { type Ask, askFor, fill, road } from './frame';
import renderList from './listed.hbs';

interface List<Reply, Item> {
  readonly placeId: string;
  /** Gives one page. They count from 0. */
  readonly step: (pageId: string) => Ask<Reply>;
  readonly itemsIn: (reply: Reply) => readonly Item[];
  /** The reply's own list. Without this name, a reply that lacks it means that there is nothing. */
  readonly list?: keyof Reply;
  /** As "stock-list" takes it. */
  readonly rowOf: (item: Item) => object;
  readonly open: (item: Item, place: number) => void;
  /** Stands in place of an empty list. */
  readonly none: string;
  /** It comes as a whole, and not page by page. */
  readonly isWhole?: true;
  /** It changes while the customer looks, who can have it anew. */
  readonly isLive?: true;
}

interface Paged {
  /** Unless the bank says it, there may be more after every page that has something new on it. */
  readonly lastPageId?: number | string;
}

interface Shown {
  refresh: () => void;
  more: () => void;
  open: (index: number) => void;
}

const shown = road.keep((): Shown => ({ refresh: () => {}, more: () => {}, open: () => {} }));

/** Shows the first page, in place of whatever an earlier choice has left there. */
export function showList<Reply extends Paged, Item>(list: List<Reply, Item>): void {
  const { placeId, step, itemsIn, rowOf, open, none, isWhole, isLive } = list;
  let items: readonly Item[] = [];
  const show = (pageId: number) => (reply: Reply) => {
    const before = items.length;
    items = [...items, ...itemsIn(reply).filter((item) => !items.some((known) => isSame(known, item)))];
    const last = numberIn(reply.lastPageId) ?? Infinity;
    const hasMore = !isWhole && items.length > before && pageId < last;
    const told = list.list ? reply[list.list] : [];
    draw(placeId, renderList({ rows: items.map(rowOf), hasMore, none, isLive, told }));
    Object.assign(shown(), {
      refresh: () => showList(list),
      more: () => askFor(step(String(pageId + 1)), show(pageId + 1)),
      open: (index: number) => items.slice(index, index + 1).forEach((item) => open(item, index)),
    });
  };
  fill(placeId, step('0'), show(0), list.list);
}

bind(document, {
  'tap .stock-part [data-refresh]': () => shown().refresh(),
  'tap .stock-listed': ({ dataset }) => shown().open(Number(dataset['index'])),
  'tap .stock-part [data-more]': () => shown().more(),
});
