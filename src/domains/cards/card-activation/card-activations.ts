import { inject, Injectable } from '@angular/core';
import { type Observable, of, switchMap } from 'rxjs';
import { CardsApi } from '#business/api/cards-api';
import type { FormReply } from '#core/calls/reply';

/** What the bank wants to know before it activates a debit card. */
@Injectable({ providedIn: 'root' })
export class CardActivations {
  private readonly cards = inject(CardsApi);

  /**
   * Begins the bank's flow anew for each try, since its key is good for one. The reply has the next. Refused where the
   * date, as "0829", is not the one on the card.
   */
  chooseCard(cardUUID: string, expiryDate?: string): Observable<FormReply> {
    return this.cards.getDebitCardsForActivation().pipe(
      switchMap((key) => this.cards.apiForDebitActivationExpiryConfirm(cardUUID, key)),
      switchMap((chosen) =>
        expiryDate ? this.cards.apiForActivateDebitAtmPin(expiryDate, chosen) : of(chosen),
      ),
    );
  }
}
