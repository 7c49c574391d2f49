/** Shops in which a card gives something back, for a monthly fee. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import { type carouselItems, valuesIn } from '#business/api/rewards-api';
import { needed, readBy, rsData, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { RewardCard } from '../shared/reward-cards';

export interface Bundle {
  readonly identifier: string;
  readonly title: string;
  readonly desc: string;
  readonly imgSrc: string;
  readonly shops: readonly string[];
}

/** What one card can have, and has. */
export interface CardBundles extends Pick<RewardCard, 'cardId' | 'title' | 'number'> {
  readonly currencyCode: string;
  readonly monthlyFee: Decimal;
  /** The card gives back so much of each purchase, and no more than this in a month. */
  readonly percentBack: number;
  readonly mostBack: Decimal;
  readonly bundles: readonly Bundle[];
  readonly subscription?: {
    readonly bundleId: string;
    /** On which it is renewed, or else ends. */
    readonly endDate: Day;
    readonly autoRenewal: boolean;
    /** In this month. */
    readonly givenBack: Decimal;
  };
}

interface Change {
  readonly cardId: string;
  readonly bundleId?: string;
  readonly autoRenewal?: boolean;
}

type Reply = Observable<ServiceReply<CardBundles> | null>;

/** Whatever changes something answers how things stand then. */
@Injectable({ providedIn: 'root' })
export class BundlesApi extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of the cards in use, and of those that have a bundle all the same. */
  getBundles(): Observable<ServiceReply<{ readonly cards: readonly CardBundles[] }> | null> {
    return this.requestWithoutRow('rewardsBundles', 'inquiry');
  }

  /** The card pays the first month at once. */
  subscribe(order: {
    readonly cardId: string;
    readonly bundleId: string;
    readonly monthlyFee: Decimal;
  }): Plan<CardBundles> {
    return this.steps
      .given(order)
      .request((given) => this.requestWithoutRow<CardBundles>('rewardsBundles', 'subscribe', given), {
        whereToLook: 'accounts',
      });
  }

  switchBundle(cardId: string, bundleId: string): Reply {
    return this.change('switchBundle', { cardId, bundleId });
  }

  setAutoRenewal(cardId: string, autoRenewal: boolean): Reply {
    return this.change('setAutoRenewal', { cardId, autoRenewal });
  }

  unsubscribe(cardId: string): Reply {
    return this.change('unsubscribe', { cardId });
  }

  private change(operation: string, { cardId, ...order }: Change): Reply {
    return this.requestWithoutRow<CardBundles>('rewardsBundles', operation, { cardId, ...order }).pipe(
      orAsk(() =>
        this.getBundles().pipe(readBy(({ cards }) => needed(cards.find((card) => card.cardId === cardId)))),
      ),
    );
  }

  /** What marketing has put into a container for the card's bundle. Fails where the bank can't tell. */
  getPelvantoData(container: {
    readonly containerId: string;
    readonly carouselItems: ReturnType<typeof carouselItems>;
  }): Observable<ReturnType<typeof valuesIn>> {
    return this.call('rewardsMarketing/rewardsPromotions', { body: container }).pipe(
      map(rsData),
      map(valuesIn),
    );
  }
}

/** The one to which the customer has subscribed. */
export const ownBundle = ({ bundles, subscription }: CardBundles): Bundle | undefined =>
  bundles.find(({ identifier }) => identifier === subscription?.bundleId);
