/*
 * Asks the bank for headlines on shares and for single stories. Both calls go through `asking`,
 * which first finds an account to ask with and may pass on none, and the readers then shape the
 * reply.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { StockAccountsApi } from './stock-accounts-api';
import * as read from './stock-readers';
import type { NewsHeadline, NewsStory, StockMarket } from './stock-records';

export interface NewsWish {
  readonly stockMarket?: StockMarket;
  readonly stockCode?: string;
  readonly newsCategoryCode?: string;
  readonly nextStartIndex?: string;
  readonly numberOfRecords?: string;
}

/** What there is to read on shares and their markets. */
@Injectable({ providedIn: 'root' })
export class StockNewsApi extends ApiBase {
  private readonly accounts = inject(StockAccountsApi);

  /** The latest first, page by page. */
  getStockNewsHeadlineList({ nextStartIndex: pageNumber, ...wish }: NewsWish): Observable<{
    readonly newsHeadlines: readonly NewsHeadline[];
    readonly nextStartIndex?: string;
  }> {
    // The home market helps only to choose the account: the body carries a market only if the wish
    // has one. The start index travels as `pageNumber`, and the query spells `accountid` in small
    // letters, unlike the call for a story.
    return this.accounts
      .asking(wish.stockMarket ?? this.accounts.home, (accountid) =>
        this.call('ebrokerage/retrieveStockNewsHeadlines', {
          query: { accountid },
          body: { ...wish, pageNumber },
        }),
      )
      .pipe(map(read.headlinesIn));
  }

  getStockNewsHeadlineDetail(storyId: string): Observable<NewsStory> {
    // A story is known by its id alone, without a market, so the home market decides which account
    // asks.
    return this.accounts
      .asking(this.accounts.home, (accountId) =>
        this.call('ebrokerage/retrieveStockNewsHeadlinesDetails', { query: { storyId, accountId } }),
      )
      .pipe(map(({ newsStory }) => read.storyIn(needed(newsStory), storyId)));
  }
}
