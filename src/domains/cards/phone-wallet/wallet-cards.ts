import { inject, Injectable } from '@angular/core';
import { defaultIfEmpty, forkJoin, map, type Observable, switchMap, take } from 'rxjs';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { CardInHand, type ManagedCard } from '#domains/cards/manage-cards/public';
import { mayBeInUse } from '#domains/cards/shared/card-state';

/** How the customer's debit cards stand with the phone's wallet. */
export interface WalletCards {
  /** They can be added now. */
  readonly displayCards: readonly ManagedCard[];
  readonly alreadyAddedCards: readonly ManagedCard[];
  readonly inActiveCards: readonly ManagedCard[];
}

export const lastFourDigitsOf = ({ number }: ManagedCard): string => number.slice(-4);

/** One card alone that is in the wallet leaves nothing to choose or to compare. */
export const hasSomethingToShow = ({ displayCards, alreadyAddedCards }: WalletCards): boolean =>
  displayCards.length > 0 || alreadyAddedCards.length > 1;

/** Where the market lets customers skip the warning, it still comes for whoever has more than this one card. */
export const isOneOfSeveral = ({ displayCards, alreadyAddedCards, inActiveCards }: WalletCards): boolean =>
  displayCards.length > 0 && displayCards.length + alreadyAddedCards.length + inActiveCards.length > 1;

@Injectable({ providedIn: 'root' })
export class WalletCardService {
  private readonly inHand = inject(CardInHand);
  private readonly wallet = inject(PhoneWallet);

  getEligibleCards(): Observable<WalletCards> {
    return this.inHand.ownCards().pipe(
      take(1),
      switchMap((own) => {
        const cards = own.filter(({ isAtmCard }) => !isAtmCard);
        const active = cards.filter(mayBeInUse);
        return forkJoin(active.map((card) => this.wallet.has(lastFourDigitsOf(card)))).pipe(
          defaultIfEmpty([]),
          map((isThere: readonly boolean[]) => ({
            displayCards: active.filter((_, index) => !isThere[index]),
            alreadyAddedCards: active.filter((_, index) => isThere[index]),
            inActiveCards: cards.filter((card) => !mayBeInUse(card)),
          })),
        );
      }),
    );
  }
}
