import { inject, Injectable } from '@angular/core';
import { type Observable, of, switchMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { CardsApi } from '#business/api/cards-api';
import type { FormReply, ServiceReply } from '#core/calls/reply';

/** What the bank wants to know before it activates a debit card. */
@Injectable({ providedIn: 'root' })
export class CardActivations extends ApiBase {
  private readonly cards = inject(CardsApi);

  /** Refused unless this is the security code on the card. It comes encrypted, and names the key itself. */
  getVerifyCvvJwsCall(cardId: string, cvv: string): Observable<ServiceReply<object> | null> {
    return this.requestWithoutRow('cards', 'verifyCvv', { cardId, cvv });
  }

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
