import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { behindMask } from '#base/text';
import { proposed } from '#base/told';
import { type RewardAccount, RewardsApi } from '#business/api/rewards-api';
import { CallFailure } from '#core/calls/failure';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories, isSameAccount } from '#core/stores/customer-profile';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** Cards whose points pay for travelling: whose each is, "_", and what is printed on it. */
    travelWithPointsOrgLogoCode?: readonly string[];
  }
}

/** A credit card that earns something. */
export interface RewardCard extends Pick<
  RewardAccount,
  'partnerList' | 'payWithPointsEligibleFlag' | 'programDetails'
> {
  readonly cardId: string;
  /** The card's name. */
  readonly title: string;
  /** As the customer sees it, masked. */
  readonly number: string;
  readonly currency: string;
  readonly rewardCategoryCode: string;
  /** How much there is to spend. Missing where the bank doesn't say. */
  readonly balance?: number;
  readonly paysForTravel: boolean;
}

export const mostToSpendFirst = (cards: readonly RewardCard[]): readonly RewardCard[] =>
  cards.toSorted((one, other) => (other.balance ?? 0) - (one.balance ?? 0));

/** What the card has left once so much is spent. */
export const leftOn = ({ balance }: Pick<RewardCard, 'balance'>, spent: number): number | undefined =>
  balance === undefined ? undefined : balance - spent;

/** The cards whose points the customer can use, and the one he has chosen: all that spends points goes by it. */
@Injectable({ providedIn: 'root' })
export class RewardCards {
  private readonly api = inject(RewardsApi);
  private readonly store = inject(AppStore);

  /** Null: the bank can't tell. Neither can it where the profile knows none of the cards that have earned something. */
  getCards(): Observable<readonly RewardCard[] | null> {
    return this.api.getRewardsAccountsData().pipe(
      map((data) => {
        if (!data) return null;
        const cards = data.rewardAccounts.flatMap((account) => this.describe(account));
        return cards.length > 0 || data.rewardAccounts.length === 0 ? cards : null;
      }),
    );
  }

  renew(): void {
    this.api.renewAccounts();
  }

  /**
   * The one that a screen is about: named by its address, or by `getPriorityCardDetails`. Nothing where no card earns
   * anything; fails where the bank can't tell.
   */
  getCard(cardId?: string | null): Observable<RewardCard | undefined> {
    return this.getCards().pipe(
      map((cards) => {
        if (!cards) throw new CallFailure(null, '');
        return this.namedIn(cards, cardId) ?? this.getPriorityCardDetails(cards);
      }),
    );
  }

  /** The card that a screen is about, with as much to spend as the bank says now. */
  getCardAnew(cardId?: string | null): Observable<RewardCard | undefined> {
    this.renew();
    return this.getCard(cardId);
  }

  /** The chosen one, else the one with the most to spend. */
  getPriorityCardDetails(cards: readonly RewardCard[]): RewardCard | undefined {
    const chosen = this.chosenOf(cards);
    return proposed(mostToSpendFirst(cards), (one) => one === chosen);
  }

  /** The one that a link or an address names, by whichever of its ids. */
  namedIn<Card extends Pick<RewardCard, 'cardId'>>(cards: readonly Card[], id: unknown): Card | undefined {
    const profile = this.store.getCustomerProfile();
    return cards.find(({ cardId }) => isSameAccount(profile, cardId, id));
  }

  chosenOf<Card extends Pick<RewardCard, 'cardId'>>(cards: readonly Card[]): Card | undefined {
    const { chosenCardId } = this.api;
    return cards.find(({ cardId }) => cardId === chosenCardId);
  }

  choose({ cardId, title }: Pick<RewardCard, 'cardId' | 'title'>): void {
    this.api.chooseCard(cardId, title);
  }

  private describe(account: RewardAccount): readonly RewardCard[] {
    const { cardId, rewardCategoryCode = '', availablePointBalance_number: balance } = account;
    const card = accountsIn(this.store.getCustomerProfile(), categories.cards).find(
      ({ cloakedAccountNo }) => cloakedAccountNo === cardId,
    );
    if (!card) return [];
    const { accountName, displayCardNumber, partnerList, payWithPointsEligibleFlag, programDetails } =
      account;
    const config = this.store.getGlobalConfig();
    const mask = config.getMaskCharacter();
    const { travelWithPointsOrgLogoCode: travelling = [] } = config.functionsEligible;
    return [
      {
        cardId,
        title: accountName ?? card.accountName ?? '',
        number: displayCardNumber
          ? behindMask(displayCardNumber.slice(-4), mask)
          : (card.accountNumber ?? ''),
        currency: card.currency ?? '',
        rewardCategoryCode,
        balance,
        paysForTravel: travelling.includes(`${card.orgCode ?? ''}_${card.cardlogo ?? ''}`),
        partnerList,
        payWithPointsEligibleFlag,
        programDetails,
      },
    ];
  }
}
