import { Road } from '#core/session/road';
import { newSearch } from './search';

/** What the customer does at each address. */
export const steps = {
  find: 'ebrokerage/etf-screener',
  filter: 'ebrokerage/etf-screener-filter',
  /** With the fund's `stockCode`, and the `side`. */
  trade: 'ebrokerage/trade-now-300',
} as const;

/** One look around. It waits behind an order for a fund. */
export const screenerRoad = new Road(newSearch, steps.find, ['/ebrokerage/']);
