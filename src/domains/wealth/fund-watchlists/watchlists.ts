import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { isYes, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { fundsIn } from '../shared/fund-readers';

export interface FundWatchlist {
  /** No two lists of a customer have the same. */
  readonly watchListName: string;
  readonly totalFundCount?: number;
  /** It has the fund for which the lists were asked. */
  readonly fundPresentIndicator: boolean;
}

/** Lists of funds on which a customer keeps an eye. */
@Injectable({ providedIn: 'root' })
export class Watchlists extends ApiBase {
  /** Those changed last come first. */
  getwatchListData(fundCode?: string) {
    const body = {
      sortByCriteria: 'LAST_MODIFIED_TIME',
      sortingCriteriaOrder: 'DESCENDING',
      actionCode: 'WATCHLIST',
      fundCode,
    };
    return this.call('mutualFundWatchlist/list', { body }).pipe(
      map(({ watchlists }) => ({
        watchlists: listed('watchListName', watchlists).map(({ watchListName, ...list }): FundWatchlist => ({
          watchListName,
          totalFundCount: numberIn(list.totalFundCount),
          fundPresentIndicator: isYes(list.fundPresentIndicator),
        })),
      })),
    );
  }

  /** The latest first. */
  getFunds(watchListName: string) {
    return this.call('mutualFundWatchlist/funds', { body: { watchListName } }).pipe(
      map(({ funds }) => ({ funds: fundsIn(funds) })),
    );
  }

  create(watchListName: string) {
    return this.call('mutualFundWatchlist/create', { body: { watchListName } });
  }

  delete(watchListName: string) {
    return this.call('mutualFundWatchlist/delete', { body: { watchListName } });
  }

  addFund(watchListName: string, fundCode: string) {
    return this.call('mutualFundWatchlist/addFund', { body: { watchListName, fundCode } });
  }

  removeFunds(watchListName: string, fundCodes: readonly string[]) {
    return this.call('mutualFundWatchlist/removeFunds', { body: { watchListName, fundCodes } });
  }

  /** What was traded last with these investments, or with all. */
  getMFLastTradedFundList(relationshipId = '') {
    return this.call('mutualFundWatchlist/lastTraded', { query: { relationshipId } }).pipe(
      map(({ funds }) => ({ funds: fundsIn(funds) })),
    );
  }
}
