import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { ListedFund } from '../shared/fund-records';

export interface FundWatchlist {
  /** No two lists of a customer have the same. */
  readonly watchListName: string;
  readonly totalFundCount: number;
  /** It has the fund for which the lists were asked. */
  readonly fundPresentIndicator: boolean;
}

type Reply<Data = unknown> = Observable<ServiceReply<Data> | null>;

const group = 'mutualFundWatchlist';

/** Lists of funds on which a customer keeps an eye. */
@Injectable({ providedIn: 'root' })
export class Watchlists extends ApiBase {
  /** Those changed last come first. */
  getwatchListData(fundCode?: string): Reply<{ readonly watchlists: readonly FundWatchlist[] }> {
    return this.request(group, 'list', {
      sortByCriteria: 'LAST_MODIFIED_TIME',
      sortingCriteriaOrder: 'DESCENDING',
      actionCode: 'WATCHLIST',
      fundCode,
    });
  }

  /** The latest first. */
  getFunds(watchListName: string): Reply<{ readonly funds: readonly ListedFund[] }> {
    return this.request(group, 'funds', { watchListName });
  }

  create(watchListName: string): Reply {
    return this.request(group, 'create', { watchListName });
  }

  delete(watchListName: string): Reply {
    return this.request(group, 'delete', { watchListName });
  }

  addFund(watchListName: string, fundCode: string): Reply {
    return this.request(group, 'addFund', { watchListName, fundCode });
  }

  removeFunds(watchListName: string, fundCodes: readonly string[]): Reply {
    return this.request(group, 'removeFunds', { watchListName, fundCodes });
  }

  /** What was traded last with these investments, or with all. */
  getMFLastTradedFundList(relationshipId = ''): Reply<{ readonly funds: readonly ListedFund[] }> {
    return this.request(group, 'lastTraded', {}, { queryParam: { relationshipId } });
  }
}
