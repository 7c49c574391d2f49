import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, type MonoTypeOperatorFunction, type Observable, of, tap } from 'rxjs';
import { BridgeService } from '#core/bridge/bridge-service';
import type { ServiceReply } from '#core/calls/reply';
import { accountsIn, categories } from '#core/stores/customer-profile';
import type { CustomerValues } from '#core/stores/values';
import { ApiBase } from './api-base';

/** What marketing has put into one container. */
export interface Promotions {
  readonly carousels?: readonly { readonly carouselItems?: readonly CarouselItem[] }[];
}

interface CarouselItem {
  readonly carouselParameters?: readonly {
    readonly parameterName: string;
    readonly parameterValue: string;
  }[];
}

/** Values as the promotions take them. */
export const carouselItems = (values: Readonly<Record<string, string>>): readonly CarouselItem[] => [
  {
    carouselParameters: Object.entries(values).map(([parameterName, parameterValue]) => ({
      parameterName,
      parameterValue,
    })),
  },
];

/** The other way round. */
export const valuesIn = ({ carousels = [] }: Promotions): readonly Readonly<Record<string, string>>[] =>
  carousels
    .flatMap(({ carouselItems: items = [] }) => items)
    .map(({ carouselParameters = [] }) =>
      Object.fromEntries(carouselParameters.map((one) => [one.parameterName, one.parameterValue])),
    );

/** What the customer's cards earn, and what the bank gives for it. */
@Injectable({ providedIn: 'root' })
export class RewardsApi extends ApiBase {
  private readonly bridge = inject(BridgeService);

  /** One account for each card that earns something. Whoever spends points says so by `spendsPoints`. */
  getRewardsAccountsData(): Observable<CustomerValues['rewardAccountsData'] | null> {
    return this.stored('rewardAccountsData', () => {
      const cards = accountsIn(this.appStore.getCustomerProfile(), categories.cards);
      return this.request('rewardsRedeem', 'rewardsInquiry', {
        cardIds: cards.map(({ cloakedAccountNo }) => cloakedAccountNo),
      });
    });
  }

  /** The phone renews its own copy once a session. Nobody has to know how that ends. */
  refreshRewardsData(): Observable<true | null> {
    return this.advStore.cachedObservable('refreshRewardsData', () =>
      defer(() => this.bridge.refreshRewardsData()).pipe(
        catchError(() => of(null)),
        map(() => true as const),
      ),
    );
  }

  /**
   * For a request that spends points. However it ends, a lost answer included, whoever asks for them from then on
   * gets what is left, also in the phone's own screens.
   */
  spendsPoints<Reply>(): MonoTypeOperatorFunction<Reply> {
    const renew = () => {
      this.appStore.addCustStore('rewardAccountsData');
      this.advStore.dropObservable('refreshRewardsData');
      this.refreshRewardsData().subscribe();
    };
    return tap({ next: renew, error: renew });
  }

  /** Kept for each container: whoever changes what stands there drops "promotions:" with its id. */
  getPromotion({ containerId }: { readonly containerId: string }): Observable<Promotions | null> {
    return this.once(`promotions:${containerId}`, () =>
      this.request<Promotions>('rewardsMarketing', 'rewardsPromotions', { containerId }),
    );
  }

  getPayLaterRewards(cardId: string): Observable<ServiceReply<Promotions> | null> {
    return this.request('rewardsMarketing', 'rewardsPromotions', {
      carouselItems: carouselItems({ cardId }),
    });
  }
}
