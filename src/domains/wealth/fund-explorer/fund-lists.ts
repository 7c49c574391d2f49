import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap, timer } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { rsData, type ServiceReply } from '#core/calls/reply';
import type { FundList, FundOffer, FundWish, ListedFund } from '../shared/fund-records';
import { MutualFundApiService } from '../shared/mutual-fund-api';
import { hasPeriods, type Ranking, type ReturnPeriod } from './rankings';

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

export interface OfferedFund extends ListedFund {
  readonly offer: FundOffer;
}

type Funds<Fund> = Observable<ServiceReply<{ readonly funds: readonly Fund[] }> | null>;

/** What the bank puts before customers who look around. */
@Injectable({ providedIn: 'root' })
export class FundLists extends ApiBase {
  private readonly funds = inject(MutualFundApiService);

  /** With the code of a fund, all classes of it. */
  getEMF2RankedFundsProductList(
    rankingType: Ranking,
    sortByReturnType: ReturnPeriod,
    fundCode?: string,
  ): Funds<ListedFund> {
    return this.request('mutualFundSearch', 'rankedFunds', {
      rankingType,
      ...(hasPeriods(rankingType) && { sortByReturnType }),
      shareClassFundsFlag: fundCode !== undefined,
      fundCode,
    });
  }

  /** Asks once the customer pauses, unless he has typed on. */
  searchTyped(wish: FundWish, isCurrent: () => boolean): Observable<FundList | undefined> {
    return timer(pause).pipe(
      filter(isCurrent),
      switchMap(() => this.funds.search(wish)),
      map(rsData),
      catchError(() => of(undefined)),
      filter(isCurrent),
    );
  }

  getMFLandingCarouselOffers(): Observable<ServiceReply<{ readonly offers: readonly OfferedFund[] }> | null> {
    return this.request('mutualFund', 'landingOffers', {});
  }
}
