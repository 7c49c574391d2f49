import { catchError, forkJoin, map, type Observable, of } from 'rxjs';
import { needed } from '#core/calls/reply';
import type { FunctionsEligible } from '#core/stores/global-config';
import { marketBy, type StockMarket, StockMarketCode } from './stock-records';
import { marketOfExchange } from './stock-rules';

/** Whether the bank says of each where it is traded, in words that the app knows. */
export const areLocated = (
  stocks: ArrayLike<{ readonly stockMarket?: string; readonly stockExchangeCode?: string }> = [],
  rules: Readonly<FunctionsEligible>,
): boolean =>
  Array.from(stocks).every(
    ({ stockMarket, stockExchangeCode }) =>
      marketBy(stockMarket) ?? marketOfExchange(rules, stockExchangeCode),
  );

/**
 * Shares of several markets of which the bank doesn't say where they are traded. The same code stands for another one
 * elsewhere, so it is asked about each market for itself. Not every bank trades on all of them. But where the others have
 * none, they may be on the one that hasn't answered.
 */
export const onEachMarket = <Stock>(
  ask: (market: StockMarket) => Observable<readonly Stock[]>,
  markets: readonly StockMarket[] = Object.values(StockMarketCode),
): Observable<readonly Stock[]> =>
  forkJoin(markets.map((market) => ask(market).pipe(catchError(() => of(undefined))))).pipe(
    map((found) => {
      const stocks = found.flatMap((some) => some ?? []);
      return needed(stocks.length > 0 || found.every(Boolean) ? stocks : undefined);
    }),
  );
