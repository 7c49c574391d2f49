import { inject, Injectable } from '@angular/core';
import type { CardTransaction } from '#business/cards/records';
import { TransService } from '#business/cards/trans-service';
import { AnimationService } from '#core/routing/animation-service';
import { AppStore } from '#core/stores/app-store';
import { steps } from './road';

/** How other features lead to instalments. All is done on the current card. */
@Injectable({ providedIn: 'root' })
export class InstalmentEntries {
  private readonly store = inject(AppStore);
  private readonly trans = inject(TransService);
  private readonly animation = inject(AnimationService);

  /** The customer chooses among all purchases that can be converted. */
  choosePurchases(): void {
    this.open(steps.choosePurchases);
  }

  convertTransaction(transaction: CardTransaction): void {
    this.store.addCustStore('eppTxnList', [transaction]);
    this.open(steps.choosePlan);
  }

  /** The latest one. */
  convertStatement(): void {
    this.open(steps.convertStatement);
  }

  private open(step: string): void {
    this.store.addCustStore('CURRENT_CARD_ID', this.trans.getCurrentCard()?.encodedCardNumber);
    this.animation.routingService('forward', '', step);
  }
}
