import { inject } from '@angular/core';
import { map } from 'rxjs';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { type Earned, earnedKind } from '../shared/currencies';
import { earnedWordsOf } from '../shared/earned-words';
import { earnedText } from '../shared/page-texts';
import { mostToSpendFirst, type RewardCard, RewardCards } from '../shared/reward-cards';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The banner tells of each kind of reward once, and not of each card. */
    isRewardsLiteBannerEnabled: boolean;
  }
}

interface Tile {
  readonly title?: string;
  readonly value: string;
  readonly type?: string;
  readonly cardId: string;
}

const types: Readonly<Partial<Record<Earned, string>>> = { MILES: 'miles', CASHBACK: 'cashback' };

/** Nothing where the bank doesn't say it of each. */
const allOn = (cards: readonly RewardCard[]): number | undefined =>
  cards.reduce<number | undefined>(
    (all, { balance }) => (all === undefined || balance === undefined ? undefined : all + balance),
    0,
  );

/** What the customer's cards have earned, for dashboards. Without any, there is no banner. */
export class RewardsBannerFdm extends LumoraProviderBase {
  private readonly rewardCards = inject(RewardCards);
  private readonly earned = earnedWordsOf(this.texts(earnedText));

  getRewardsForBannerOnRules() {
    return this.rule('isRewardsLiteBannerEnabled')
      ? this.getRewardsLiteBanner()
      : this.banner((cards) => cards.map((card) => this.tile(card, card.title)));
  }

  getRewardsLiteBanner = () =>
    this.banner((cards) => {
      // Of two kinds that the bank has learnt since, nobody knows whether they are one.
      const kindOf = ({ rewardCategoryCode: code }: RewardCard) =>
        earnedKind(code) === 'OTHER' ? code : earnedKind(code);
      return cards
        .filter((card, place) => cards.findIndex((one) => kindOf(one) === kindOf(card)) === place)
        .map((best) => {
          const alike = cards.filter((card) => kindOf(card) === kindOf(best));
          return this.tile({ ...best, balance: allOn(alike) });
        });
    });

  /** The leading tile tells of itself, the others of their place, too. */
  openRewards({ payload }: Tap<Tile | { readonly item: Tile }>) {
    const { cardId } = 'item' in payload ? payload.item : payload;
    return { key: 'card', args: { cardId } } as const;
  }

  /** The card with the most to spend comes first. */
  private banner(tilesOf: (cards: readonly RewardCard[]) => readonly Tile[]) {
    this.rewardCards.renew();
    return this.rewardCards.getCards().pipe(
      map((cards) => {
        const [firstItem, ...subList] = tilesOf(mostToSpendFirst(cards ?? []));
        return firstItem && { firstItem, subList };
      }),
    );
  }

  private tile({ cardId, rewardCategoryCode, balance }: RewardCard, title?: string): Tile {
    const value = this.earned(balance, rewardCategoryCode);
    return { title, value, type: types[earnedKind(rewardCategoryCode)], cardId };
  }
}
