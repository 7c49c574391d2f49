import { inject, Injectable } from '@angular/core';
import { map, type Observable, tap } from 'rxjs';
import { AppController } from '#core/calls/app-controller';
import { rsData, type ServiceReply } from '#core/calls/reply';
import { perSession } from '#base/session';
import type { Card } from './records';

/** The customer's credit cards. */
@Injectable({ providedIn: 'root' })
export class CardManageService {
  private readonly controller = inject(AppController);
  private readonly listed = perSession((): { cards: readonly Card[] } => ({ cards: [] }));

  /** As the bank has them now. */
  apiCardListing(): Observable<{ readonly cardDetails: readonly Card[] }> {
    return this.controller.post<ServiceReply<{ cardDetails: readonly Card[] }>>('cards', 'cardListing').pipe(
      map(rsData),
      tap(({ cardDetails }) => (this.listed().cards = cardDetails)),
    );
  }

  /** As they were when last asked for. */
  get cards(): readonly Card[] {
    return this.listed().cards;
  }

  getCardDetailByCardId(cardId: string): Card | undefined {
    return this.cards.find(({ encodedCardNumber }) => encodedCardNumber === cardId);
  }
}
