import { Road } from '#core/session/road';
import type { NamedStock } from '../shared/stock-records';

/** What the customer does at each address. */
export const steps = {
  lists: 'ebrokerage/watch-list-200',
  /** With the share's `stockCode` and `stockMarket`, and the `previousModule` as below. */
  listsForStock: 'ebrokerage/edit-watch-list',
  /** With the `previousModule` of whoever comes from the investors' home. */
  name: 'ebrokerage/create-watch-list-300',
  addStocks: 'ebrokerage/create-watch-list-350',
} as const;

interface WatchVisit {
  /** The list at which he looks. */
  listName?: string;
  /** The list that is to get shares. A new one is created with them. */
  filling?: { readonly watchlistName: string; readonly isNew?: true };
  /** The shares for it. */
  picked: readonly NamedStock[];
  /** The tab of the investors' home on which he has begun a new list, and to which he returns with it. */
  previousModule?: string;
}

/** The lists wait behind an order for one of their shares. */
export const watchRoad = new Road((): WatchVisit => ({ picked: [] }), steps.lists, ['/ebrokerage/']);

/** Where a share is bought or sold. */
export const orderAddress = (
  { stockCode, stockName, stockMarket }: NamedStock,
  side: 'BUY' | 'SELL',
): string => `ebrokerage/trade-now-300?${new URLSearchParams({ stockCode, stockName, stockMarket, side })}`;
