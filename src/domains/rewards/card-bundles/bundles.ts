/** Shops in which a card gives something back, for a monthly fee. */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, isNo, isYes, listedOrNone, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { type carouselItems, valuesIn } from '#business/api/rewards-api';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';
import type { RewardCard } from '../shared/reward-cards';

export interface Bundle {
  readonly identifier: string;
  readonly title: string;
  readonly desc: string;
  readonly imgSrc?: string;
  readonly shops: readonly string[];
  /** The card can be switched to it. */
  readonly favouriteIconFlag: boolean;
  /** In its own words. */
  readonly howItWorks?: string;
  /** Its own terms, and what they are about. */
  readonly tnc?: string;
  readonly tncSubject?: string;
}

/** What one card can have, and has. */
export interface CardBundles extends Pick<RewardCard, 'cardId' | 'title' | 'number'> {
  readonly currencyCode: string;
  readonly monthlyFee?: Decimal;
  /** The card gives back so much of each purchase, and no more than this in a month. */
  readonly percentBack?: number;
  readonly mostBack?: Decimal;
  /** The terms of all bundles, and what they are called. */
  readonly termsTxt?: string;
  readonly programTnc?: string;
  readonly bundles: readonly Bundle[];
  readonly subscription?: {
    /** Missing where the bank doesn't say which it is. */
    readonly bundleId?: string;
    /** On which it is renewed, or else ends. */
    readonly endDate?: Day;
    readonly autoRenewal: boolean;
    /** In this month. */
    readonly givenBack?: Decimal;
  };
}

@Injectable({ providedIn: 'root' })
export class BundlesApi extends ApiBase {
  private readonly steps = inject(Steps);

  /** Of the cards in use, and of those that have a bundle all the same. */
  getBundles(): Observable<readonly CardBundles[]> {
    const profile = this.appStore.getCustomerProfile();
    return this.call('rewardsBundles/inquiry').pipe(
      map(({ cards }) => listed('cardId', cards).map((card) => cardBundlesIn(card, profile))),
    );
  }

  /** The card pays the first month at once. */
  subscribe(order: {
    readonly cardId: string;
    readonly bundleId: string;
    readonly monthlyFee?: Decimal;
  }): Plan {
    return this.steps.given(order).request((body) => this.call('rewardsBundles/subscribe', { body }), {
      whereToLook: 'accounts',
    });
  }

  switchBundle(cardId: string, { identifier: bundleId, title: bundleName }: Bundle) {
    const body = { cardId, bundleId, bundleName, enrollFlag: 'S' };
    return this.call('rewardsBundles/switchBundle', { body });
  }

  setAutoRenewal(cardId: string, autoRenewal: boolean) {
    return this.call('rewardsBundles/setAutoRenewal', { body: { cardId, autoRenewal } });
  }

  unsubscribe(cardId: string) {
    return this.call('rewardsBundles/unsubscribe', { body: { cardId } });
  }

  /** What marketing has put into a container for the card's bundle. Fails where the bank can't tell. */
  getPelvantoData(container: {
    readonly containerId: string;
    readonly carouselItems: ReturnType<typeof carouselItems>;
  }): Observable<ReturnType<typeof valuesIn>> {
    return this.call('rewardsMarketing/rewardsPromotions', { body: container }).pipe(map(valuesIn));
  }
}

type ToldCard = Having<'cardId', EntryOf<Reply<'rewardsBundles/inquiry'>['cards']>>;

function cardBundlesIn(
  { cardId, subscription, bundles, ...told }: ToldCard,
  profile: CustomerProfile | undefined,
): CardBundles {
  const { accountName: title, accountNumber: number, currency } = knownBy(profile, cardId);
  return {
    cardId,
    title,
    number,
    currencyCode: told.currencyCode ?? currency,
    monthlyFee: readDecimal(told.monthlyFee),
    percentBack: numberIn(told.percentBack),
    mostBack: readDecimal(told.mostBack),
    termsTxt: told.termsTxt,
    programTnc: told.programTnc,
    bundles: listedOrNone('title', listedOrNone('identifier', bundles)).map(bundleIn),
    subscription: subscription && {
      bundleId: subscription.bundleId,
      endDate: subscription.endDate,
      // As the customer has agreed to, until the bank says no.
      autoRenewal: !isNo(subscription.autoRenewal),
      givenBack: readDecimal(subscription.givenBack),
    },
  };
}

const bundleIn = ({
  identifier,
  title,
  desc = '',
  imgSrc,
  shops = [],
  favouriteIconFlag,
  howItWorks,
  tnc,
}: Having<'identifier' | 'title', EntryOf<ToldCard['bundles']>>): Bundle => ({
  identifier,
  title,
  desc,
  imgSrc,
  shops,
  favouriteIconFlag: isYes(favouriteIconFlag),
  howItWorks: howItWorks?.value,
  tnc: tnc?.textValue,
  tncSubject: tnc?.textSubject,
});

/** The one to which the customer has subscribed. */
export const ownBundle = ({ bundles, subscription }: CardBundles): Bundle | undefined =>
  bundles.find(({ identifier }) => identifier === subscription?.bundleId);
