import { Component, Input } from '@angular/core';
import type { Card } from '#business/cards/records';

/** A card as it lies in the customer's hand. */
@Component({
  selector: 'card-face',
  template: `
    <strong>{{ card.cardName }}</strong>
    <span>{{ card.cardNumber }}</span>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      aspect-ratio: 1.586;
      padding: var(--space-5);
      border-radius: var(--radius-l);
      background: linear-gradient(135deg, #3c4d61, #10243a);
      color: var(--paper);
      box-shadow: var(--shadow-card);
    }
  `,
})
export class CardFace {
  @Input({ required: true }) card!: Card;
}
