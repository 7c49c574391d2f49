import { inject, Injectable } from '@angular/core';
import { TransService } from '#business/cards/trans-service';
import { AnimationService } from '#core/routing/animation-service';
import { transactionsRoute } from './route';

/** How the dashboards lead to the page with a card's transactions. */
@Injectable({ providedIn: 'root' })
export class TransactionsEntry {
  private readonly trans = inject(TransService);
  private readonly animation = inject(AnimationService);

  /** The address names the card, which a reload forgets. */
  open(view: Readonly<Record<string, string>> = {}): void {
    this.trans.setFilterParams({});
    const queryParams = { cardId: this.trans.getCurrentCard()?.encodedCardNumber, ...view };
    this.animation.routingService('upward', '', transactionsRoute, { queryParams });
  }
}
