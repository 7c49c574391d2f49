import { inject, Injectable } from '@angular/core';
import { catchError, filter, map, type Observable, of, switchMap, timer } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { FundCampaign } from '../shared/fund-campaign';
import { fundsIn } from '../shared/fund-readers';
import type { FundList, FundOffer, FundWish, ListedFund } from '../shared/fund-records';
import { FundsApi } from '../shared/funds-api';
import type { Ranking, ReturnPeriod } from './rankings';

/** Milliseconds without a key until what is typed counts as a word. */
const pause = 300;

export interface OfferedFund extends ListedFund {
  readonly offer: FundOffer;
}

/** What the bank puts before customers who look around. */
@Injectable({ providedIn: 'root' })
export class FundLists extends ApiBase {
  private readonly campaign = inject(FundCampaign);
  private readonly funds = inject(FundsApi);

  /** With the code of a fund, all classes of it. */
  getEMF2RankedFundsProductList(rankingType: Ranking, sortByReturnType?: ReturnPeriod, fundCode?: string) {
    const body = {
      rankingType,
      searchByRange: rankingType === 'ONBESTSELL' ? '1M' : undefined,
      sortByReturnType,
      shareClassFundsFlag: fundCode !== undefined,
      fundCode,
    };
    return this.call('mutualFund/rankedFunds', { body }).pipe(
      map(({ funds }) => ({ funds: fundsIn(funds) })),
    );
  }

  /** Asks once the customer pauses, unless he has typed on. */
  searchTyped(wish: FundWish, isCurrent: () => boolean): Observable<FundList | undefined> {
    return timer(pause).pipe(
      filter(isCurrent),
      switchMap(() => this.funds.search(wish)),
      catchError(() => of(undefined)),
      filter(isCurrent),
    );
  }

  /** Those that he can buy for less. */
  getMFLandingCarouselOffers() {
    return this.call('mutualFund/landingOffers').pipe(
      map(({ funds }) => fundsIn(funds)),
      switchMap((funds) =>
        this.campaign.offersFor(funds.map(({ fundCurrencyCode }) => fundCurrencyCode)).pipe(
          map((offers) => {
            const found = funds.flatMap((fund, place): OfferedFund | readonly [] => {
              const offer = offers[place];
              return offer ? { ...fund, offer } : [];
            });
            return { offers: found };
          }),
        ),
      ),
    );
  }
}
