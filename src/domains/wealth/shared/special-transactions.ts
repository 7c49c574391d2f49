/*
 * Lists the special transactions that a bond order can have, once to tick them and once to show
 * what was ticked. Both components load the same texts and match them to the order by code.
 * Neither keeps the choice: it comes in as an input, the form emits a new list at each tick, and
 * the parent has to pass that list back in for the boxes to follow.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadBondOrderTexts } from './bond-order-texts';

/** What the customer has ticked of it, where he confirms his order. */
@Component({
  selector: 'chosen-transactions',
  imports: [AsyncPipe],
  template: `
    @for (one of (texts$ | async)?.Types; track one.code) {
      @if (codes.includes(one.code)) {
        <small>{{ one.type }}</small>
      }
    }
  `,
  styles: `
    small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class ChosenTransactions {
  protected readonly texts$ = loadBondOrderTexts('specialTransactions');
  /**
   * The lines come in the order of the texts, not of this list, and a code that the texts don't
   * have shows nothing.
   */
  @Input({ required: true }) codes!: readonly string[];
}

/** What may make an order for a bond a special one. Whoever ticks something has a notice to read before he confirms. */
@Component({
  selector: 'special-transactions',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <details class="card" [open]="chosen.length > 0">
        <summary list-row>{{ texts.Hdr_Special }}</summary>
        @for (one of texts.Types; track one.code) {
          <label>
            <input
              type="checkbox"
              class="tick-box"
              [checked]="chosen.includes(one.code)"
              (change)="turn(one.code)"
            />
            <span>
              {{ one.type }}
              <small>{{ one.explanation }}</small>
            </span>
          </label>
        }
      </details>
    }
  `,
  styles: `
    label {
      align-items: start;
      padding-block: var(--space-3);
      border-top: var(--hairline) solid var(--line);
    }

    small {
      display: block;
      color: var(--ink-soft);
    }
  `,
})
export class SpecialTransactions {
  protected readonly texts$ = loadBondOrderTexts('specialTransactions');
  /** By their codes. */
  @Input({ required: true }) chosen!: readonly string[];
  /**
   * Called `chosen` plus `Change`, so that a parent can bind both ways with `[(chosen)]`.
   */
  @Output() readonly chosenChange = new EventEmitter<readonly string[]>();

  protected turn(code: string): void {
    // Filtering also tells whether the code was there: a shorter list means that it was, and is
    // emitted as it is. With A and B chosen, turning A gives B alone, and turning C gives A, B, C.
    const others = this.chosen.filter((one) => one !== code);
    this.chosenChange.emit(others.length < this.chosen.length ? others : [...others, code]);
  }
}
