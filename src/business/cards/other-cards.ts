import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { combineLatest, map } from 'rxjs';
import { controls } from '#core/controls/controls';
import { CardManageService } from './card-manage-service';
import type { Card } from './records';
import { TransService } from './trans-service';

/** For screens about the current card to which nobody has named one: the customer may mean another. */
@Component({
  selector: 'other-cards',
  imports: [AsyncPipe, controls],
  template: `
    @if (others$ | async; as others) {
      @if (others.length) {
        <details #choice class="card">
          <summary list-row icon="card">{{ label }}</summary>
          @for (card of others; track card.encodedCardNumber) {
            <button type="button" list-row (click)="choice.open = false; turnTo(card)">
              {{ card.cardName }}
              <small>{{ card.cardNumber }}</small>
            </button>
          }
        </details>
      }
    }
  `,
})
export class OtherCards {
  private readonly manage = inject(CardManageService);
  private readonly trans = inject(TransService);

  @Input() label = '';
  /** Another card is the current one now. */
  @Output() readonly turned = new EventEmitter<void>();

  protected readonly others$ = combineLatest([this.manage.cards$, this.trans.currentCard$]).pipe(
    map(([cards, current]) =>
      cards.filter(({ encodedCardNumber }) => current && encodedCardNumber !== current.encodedCardNumber),
    ),
  );

  protected turnTo(card: Card): void {
    // The filter may name somebody who has the card before, too.
    this.trans.setFilterParams({});
    this.trans.setCurrentCard(card);
    this.turned.emit();
  }
}
