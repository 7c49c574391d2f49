/** What a customer could pay later. */
import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, map, type Observable, of, switchMap } from 'rxjs';
import { dataOr } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { carouselItems, valuesIn } from '#business/api/rewards-api';
import { CardManageService } from '#business/cards/card-manage-service';
import type { Card } from '#business/cards/records';
import { SharedService } from '#core/market/shared-service';
import { type Account, categories } from '#core/stores/customer-profile';
import {
  EppBookingService,
  type EppInsight,
  instalmentRules,
} from '#domains/lending/card-instalments/public';
import { DebitInstalments } from '#domains/lending/debit-instalments/public';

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
  /** The bank hasn't said what can be converted. */
  readonly isUntold?: boolean;
  /** Something was bought with a debit card, of whichever account, that can be paid month by month. */
  readonly hasRetail: boolean;
}

type OffersOnAccount = Omit<Offers, 'hasRetail'>;

const nothing: OffersOnAccount = { settled: 0, pending: 0, freeAt: [], hasBundle: false };

@Injectable({ providedIn: 'root' })
export class PayLaterOffers extends ApiBase {
  private readonly cards = inject(CardManageService);
  private readonly bookings = inject(EppBookingService);
  private readonly debit = inject(DebitInstalments);
  private readonly rules = instalmentRules();
  private readonly pendingPurchases = inject(SharedService).getFeatureRules('pendingTransactionEpp');

  /** A card is the current one from then on. Who has none may still have a debit card. */
  on(account: Account | undefined): Observable<Offers> {
    return forkJoin({ onAccount: this.onAccount(account), hasRetail: this.hasRetail() }).pipe(
      map(({ onAccount, hasRetail }) => ({ ...onAccount, hasRetail })),
    );
  }

  private onAccount(account: Account | undefined): Observable<OffersOnAccount> {
    if (!account) return of(nothing);
    const { cloakedAccountNo: id, categoryCode } = account;
    return forkJoin({
      offers: categoryCode === categories.cards ? this.onCard(id) : of(nothing),
      hasBundle: this.hasBundle(id),
    }).pipe(map(({ offers, hasBundle }) => ({ ...offers, hasBundle })));
  }

  private hasRetail(): Observable<boolean> {
    const { activeZorvCardDetails = [] } = this.appStore.getCustomerProfile() ?? {};
    if (activeZorvCardDetails.length === 0) return of(false);
    return this.debit.getPurchases().pipe(
      dataOr([]),
      map((purchases) => purchases.length > 0),
    );
  }

  private onCard(cardId: string): Observable<OffersOnAccount> {
    return this.cards
      .chooseCard(cardId)
      .pipe(switchMap((card) => (card ? this.onListed(card) : of(nothing))));
  }

  private onListed({ encodedCardNumber: cardId }: Card): Observable<OffersOnAccount> {
    return forkJoin({
      // What can't be told is not offered.
      statement: this.rules.convertsStatements
        ? this.bookings.getStatementInsight(cardId).pipe(catchError(() => of(null)))
        : of(undefined),
      purchases: this.bookings.getConvertibleTransactions(cardId).pipe(catchError(() => of(null))),
      promotions: this.getPayLaterRewards(cardId).pipe(dataOr({})),
    }).pipe(
      map(({ statement, purchases, promotions }) => ({
        ...nothing,
        statement: statement ?? undefined,
        settled: purchases?.eppTxnList.length ?? 0,
        pending: (this.pendingPurchases.enabled && purchases?.pendingTxnList.length) || 0,
        isUntold: statement === null || purchases === null,
        freeAt: valuesIn(promotions),
      })),
    );
  }

  private getPayLaterRewards(cardId: string) {
    return this.call('rewardsMarketing/rewardsPromotions', {
      body: { carouselItems: carouselItems({ cardId }) },
    });
  }

  private hasBundle(accountId: string): Observable<boolean> {
    return this.call('creditCard/payLaterBundleDetails', { uri: [accountId] }).pipe(
      dataOr({ bundleResponseIndicator: undefined }),
      map(({ bundleResponseIndicator }) => bundleResponseIndicator === 'BUNDLE_DATA_AVAILABLE'),
    );
  }
}
