import { inject, Injectable } from '@angular/core';
import { combineLatest, map, type Observable } from 'rxjs';
import { ProfileApi } from '#business/api/profile-api';
import { debitCardState } from '#domains/cards/shared/card-state';
import { Flow } from '#lumora/providers/flow';
import type { ManagedCard } from './debit-cards';

/**
 * The card that the pages before the customer are about. Whoever leads to such a page takes it in hand first. It goes
 * with his stay on these pages, so that none can act on a card of an earlier visit.
 */
@Injectable({ providedIn: 'root' })
export class CardInHand {
  private readonly profiles = inject(ProfileApi);
  private readonly visit = new Flow((): { readonly card?: ManagedCard } => ({}));

  take(card: ManagedCard): void {
    this.visit.set({ card });
  }

  hasCard(): Observable<boolean> {
    return this.visit.has('card');
  }

  /** Fails rather than go on without one. */
  get card(): ManagedCard {
    return this.visit.need('card');
  }

  /** As the bank has it now: it may have been locked, or linked to another account. Nothing once it is out of hand. */
  live<View>(view: (card: ManagedCard) => View): Observable<View | undefined> {
    return combineLatest([this.visit.live(({ card }) => card), this.profiles.getCustomerProfile()]).pipe(
      map(([card, { activeZorvCardDetails = [] }]) => {
        const own = activeZorvCardDetails.find(({ cloakedZorvCardNo }) => cloakedZorvCardNo === card?.cardId);
        if (!card || !own) return card;
        return { ...card, state: debitCardState(own.zorvCardStatusCode), accountNumber: own.accountNo };
      }),
      map((card) => card && view(card)),
    );
  }
}
