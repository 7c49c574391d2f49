/** What a customer could pay later on one of his accounts. */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { RewardsApi, valuesIn } from '#business/api/rewards-api';
import { CardManageService } from '#business/cards/card-manage-service';
import type { ServiceReply } from '#core/calls/reply';
import {
  EppBookingService,
  type EppInsight,
  instalmentRules,
} from '#domains/lending/card-instalments/public';

export interface Offers {
  /** For all that is left to pay of the latest statement. */
  readonly statement?: EppInsight;
  /** How many purchases can be converted: settled ones, and those that are pending. */
  readonly settled: number;
  readonly pending: number;
  /** Shops whose purchases cost nothing more in instalments. */
  readonly freeAt: readonly { readonly merchantName?: string; readonly months?: string }[];
  /** Something was bought there to be paid later. */
  readonly hasBundle: boolean;
}

const nothing: Offers = { settled: 0, pending: 0, freeAt: [], hasBundle: false };

@Injectable({ providedIn: 'root' })
export class PayLaterOffers extends ApiBase {
  private readonly cards = inject(CardManageService);
  private readonly bookings = inject(EppBookingService);
  private readonly rewards = inject(RewardsApi);
  private readonly rules = instalmentRules();

  /** The card is the current one from then on. */
  onCard(cardId: string): Observable<Offers> {
    return this.cards.chooseCard(cardId).pipe(
      switchMap(() =>
        forkJoin({
          statement: this.rules.convertsStatements
            ? this.bookings.getStatementInsight(cardId)
            : of(undefined),
          purchases: this.bookings.getConvertibleTransactions(cardId),
          promotions: this.rewards.getPayLaterRewards(cardId).pipe(dataOr({})),
        }),
      ),
      map(({ statement, purchases, promotions }) => ({
        ...nothing,
        statement,
        settled: purchases.eppTxnList.length,
        pending: this.rules.pendingTransactionEppEnabled ? purchases.pendingTxnList.length : 0,
        freeAt: valuesIn(promotions),
      })),
    );
  }

  onPayLater(accountId: string): Observable<Offers> {
    return this.payLaterBundleDetails(accountId).pipe(
      dataOr({ bundleResponseIndicator: undefined }),
      map(({ bundleResponseIndicator }) => ({
        ...nothing,
        hasBundle: bundleResponseIndicator === 'BUNDLE_DATA_AVAILABLE',
      })),
    );
  }

  private payLaterBundleDetails(
    accountId: string,
  ): Observable<ServiceReply<{ readonly bundleResponseIndicator?: string }> | null> {
    return this.request('BNPL', 'bundleDetails', null, { uriParam: [accountId] });
  }
}
