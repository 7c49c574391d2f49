/*
 * Reads the watchlists of premium clients from the bank and prepares the changes to them. Replies
 * go through `listed` by their id and are then mapped to the types below, so callers don't see the
 * bank's own entries. A change is given to `steps` as a body with a request and comes back as a
 * `Plan` for the caller. The class keeps no list between calls, so whoever wants to see the effect
 * of a change has to read again.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, isYes, numberIn } from '#base/told';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { marketBy } from '../shared/stock-records';
import { priceDecimalsOf } from '../shared/stock-rules';
import { placeIn, type Share } from './premium-trades';

export interface Watchlist {
  readonly watchlistId: string;
  readonly watchlistName: string;
  /** Kept by the bank: what he has traded last. */
  readonly defaultWatchlistFlag: boolean;
  /** Whether the share that he wants to place is on it. */
  readonly stockAlreadyExistsFlag?: boolean;
}

export type Sort = 'LATEST' | 'NAME' | 'GAIN' | 'LOSS';

export interface WatchedShare extends Share {
  readonly lastTradedPrice?: Decimal;
  readonly percentageChange?: Decimal;
  /**
   * Worked out from the market and the last price when the page is read, so it belongs to that
   * price and not to a later one.
   */
  readonly priceDecimals: number;
}

interface WatchlistPage {
  readonly stocks: readonly WatchedShare[];
  /** Nothing on the last one. */
  readonly nextStartIndex: number | undefined;
  /** Of all pages, as soon as it is known. */
  readonly totalCount: number | undefined;
}

/** The watchlists of premium clients. The bank sorts and searches them, and gives them page by page. */
@Injectable({ providedIn: 'root' })
export class PremiumWatchlists extends ApiBase {
  private readonly steps = inject(Steps);

  /**
   * No share is named in this call. Whoever needs `stockAlreadyExistsFlag` takes the lists of
   * `getWatchlistSearchAPITQN`, which sends a stock code. A reply without `watchlistResponse`
   * counts as no lists.
   */
  tqnGetWatchLists() {
    return this.call('ebrokerage/tqnGetWatchLists').pipe(
      map(({ watchlistResponse = [] }) => listed('watchlistId', watchlistResponse).map(listIn)),
    );
  }

  /** Those of his own. */
  getWatchlistSearchAPITQN(stockCode: string) {
    return this.call('ebrokerage/getWatchlistSearchAPITQN', { query: { stockCode } }).pipe(
      map(({ watchlistResponse = [] }) =>
        listed('watchlistId', watchlistResponse)
          .map(listIn)
          .filter(({ defaultWatchlistFlag }) => !defaultWatchlistFlag),
      ),
    );
  }

  /**
   * To go on, pass the `nextStartIndex` of the page before, with the same list, sort and words;
   * leaving it out starts at 0.
   */
  getItems(watchlistId: string, sortType: Sort, words: string, nextStartIndex = 0) {
    // Blank words spread as an empty string, which adds no field, so the bank gets no
    // `stockNameContains` at all.
    const query = {
      watchlistId,
      sortType,
      nextStartIndex,
      ...(words.trim() && { stockNameContains: words.trim() }),
    };
    const { functionsEligible: rules } = this.appStore.getGlobalConfig();
    return this.call('ebrokerage/tqnbrokerageswatchlistItems', { query }).pipe(
      map(({ watchLists = [], ...page }): WatchlistPage => {
        // The bank's `stockId` becomes `stockCode`, the name that the rest of the trading code
        // uses for it.
        const stocks = listed('stockId', watchLists).map(({ stockId: stockCode, ...stock }) => {
          const place = placeIn(stock);
          const lastTradedPrice = readDecimal(stock.latestPrice);
          return {
            stockCode,
            stockName: stock.stockName ?? '',
            ...place,
            lastTradedPrice,
            percentageChange: readDecimal(stock.priceChangePercentage),
            priceDecimals: priceDecimalsOf(rules, marketBy(place.stockMarket), lastTradedPrice),
          };
        });
        const [next, told] = [numberIn(page.nextStartIndex), numberIn(page.totalCount)];
        // A further page has to begin after this one and before the total. Asked from 20 and told
        // next 40 of 45, there is more; asked from 40 and told next 45, 45 < 45 fails and this is
        // the last. The first check keeps a repeated index from fetching the same page for ever.
        // Without a total, moving forward is enough.
        const hasMore = next !== undefined && next > nextStartIndex && next < (told ?? Infinity);
        // The last page says it, too: it begins after so many.
        const totalCount = told ?? (hasMore ? undefined : nextStartIndex + stocks.length);
        return { stocks, totalCount, nextStartIndex: hasMore ? next : undefined };
      }),
    );
  }

  /** Where the bank's yes doesn't say which list that is, its lists do. */
  create(watchlistName: string, whereToLook: WhereToLook): Plan<Partial<Pick<Watchlist, 'watchlistId'>>> {
    // Looks the new list up by its exact name. If two lists share it, the first one in the reply
    // wins; if none has it, the id stays undefined, which is why the result is a `Partial`.
    const made = this.tqnGetWatchLists().pipe(
      map((lists) => ({
        watchlistId: lists.find((list) => list.watchlistName === watchlistName)?.watchlistId,
      })),
    );
    // `orAsk` comes after the `map`, since it looks at `watchlistId` in the reduced reply.
    return this.steps.given({ watchlistName }).request(
      (body) =>
        this.call('ebrokerage/createWatchlistTQN', { body }).pipe(
          map(({ watchlistId }) => ({ watchlistId })),
          orAsk('watchlistId', made),
        ),
      { whereToLook },
    );
  }

  /**
   * As in the other changes, the request sends the body that `steps` hands to the callback, not
   * the arguments themselves.
   */
  rename(watchlistId: string, watchlistName: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ watchlistId, watchlistName })
      .request((body) => this.call('ebrokerage/renameWatchlistTQN', { body }), { whereToLook });
  }

  /**
   * Name and flag go to the bank along with the id, so the caller needs the whole list as it was
   * read, not just its id.
   */
  deleteWatchlistTQN(
    { watchlistId, watchlistName, defaultWatchlistFlag }: Watchlist,
    where: WhereToLook,
  ): Plan {
    return this.steps
      .given({ watchlistId, watchlistName, defaultWatchlistFlag })
      .request((body) => this.call('ebrokerage/deleteWatchlistTQN', { body }), { whereToLook: where });
  }

  /**
   * One share at a time, though the call takes a list; hence the array of one.
   */
  add(watchlistId: string, stockCode: string, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ watchlistId, stockCodes: [stockCode] })
      .request((body) => this.call('ebrokerage/addWatchlistItemsTQN', { body }), { whereToLook });
  }

  remove(watchlistId: string, stockCodes: readonly string[], whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ watchlistId, stockCodes })
      .request((body) => this.call('ebrokerage/deleteWatchlistItemsTQN', { body }), { whereToLook });
  }
}

/**
 * `listIn` also maps the reply of `tqnGetWatchLists`, so the entries of both calls have to fit
 * this type.
 */
type Told = EntryOf<Reply<'ebrokerage/getWatchlistSearchAPITQN'>['watchlistResponse']>;

const listIn = (list: Having<'watchlistId', Told>): Watchlist => ({
  watchlistId: list.watchlistId,
  watchlistName: list.watchlistName ?? '',
  defaultWatchlistFlag: isYes(list.defaultWatchlistFlag),
  stockAlreadyExistsFlag: isYes(list.stockAlreadyExistsFlag),
});
