import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { type CardEntry, SelectedCardLimit } from '../cards';
import { CardName } from './card-name';

/** Cards by their faces. With `chosen`, the customer ticks those that he means. */
@Component({
  selector: 'cardlist',
  imports: [CardName, controls],
  template: `
    <ul>
      @for (card of cardListData; track card.cardCloakNumber) {
        <li list-row>
          @if (chosen; as ids) {
            <label [class.hindered]="card.hindrance">
              <card-name [card]="card" [note]="notes[card.cardCloakNumber]" />
              <input
                #box
                type="checkbox"
                class="tick-box"
                [checked]="ids.includes(card.cardCloakNumber)"
                [disabled]="!!card.hindrance || (isFull && !ids.includes(card.cardCloakNumber))"
                (change)="choose(card, box.checked)"
              />
            </label>
          } @else {
            <card-name [card]="card" [note]="notes[card.cardCloakNumber]" />
          }
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: block;
    }

    .hindered {
      color: var(--ink-soft);
    }
  `,
})
export class CardList {
  @Input({ required: true }) cardListData!: readonly CardEntry[];
  /** Ids of the cards that are ticked, in this list or another. Without it there is nothing to choose. */
  @Input() chosen?: readonly string[];
  /** What is said of a card, by its id. */
  @Input() notes: Readonly<Record<string, string | undefined>> = {};
  @Output() readonly cardSelectEmitter = new EventEmitter<readonly string[]>();

  protected get isFull(): boolean {
    return (this.chosen?.length ?? 0) >= SelectedCardLimit;
  }

  protected choose({ cardCloakNumber: id }: CardEntry, isChosen: boolean): void {
    const others = (this.chosen ?? []).filter((one) => one !== id);
    this.cardSelectEmitter.emit(isChosen ? [...others, id] : others);
  }
}
