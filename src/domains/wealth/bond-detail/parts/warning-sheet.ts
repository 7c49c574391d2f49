/*
 * Shows one warning about a bond with a box to tick, and records that the customer accepts it.
 * `open` fills the sheet from BondReviews; tick and choice then live only in this component until
 * `goAgree` writes them back. Closing the sheet in another way records nothing.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BondRecord } from '../../shared/bond-records';
import { loadTexts, loadWords } from '../texts';
import { BondReviews, type Warning } from '../warnings';

/** What is so special about a bond that the customer has to accept it before he buys. */
@Component({
  selector: 'warning-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @let warnings = warnings$ | async;
    @let texts = texts$ | async;
    @if (warnings && texts) {
      <zorv-bottomsheet [status]="isOpen" (resetContent)="isOpen = false">
        <h2>{{ warnings[warning].label }}</h2>
        <p>{{ warnings[warning].about }}</p>
        @if (warnings[warning].more; as more) {
          <p>{{ more }}</p>
        }
        @if (warning === 'WITHCONTIGENT') {
          <fieldset>
            <legend>{{ texts.Lbl_Contingent }}</legend>
            @for (choice of texts.Contingent; track choice.code) {
              <label>
                <input
                  type="radio"
                  class="tick-box"
                  name="contingent"
                  [checked]="choice.code === contingent"
                  (change)="contingent = choice.code"
                />
                {{ choice.value }}
              </label>
            }
          </fieldset>
        }
        <label>
          <input
            #accept
            type="checkbox"
            class="tick-box"
            [checked]="isRead"
            (change)="isRead = accept.checked"
          />
          {{ texts.Txt_Accept }}
        </label>
        <zorv-button [text]="texts.Btn_Agree" [disabled]="!canAgree" (onTapEmitter)="goAgree()" />
      </zorv-bottomsheet>
    }
  `,
  styles: `
    legend {
      font-weight: 600;
    }
  `,
})
export class WarningSheet {
  private readonly reviews = inject(BondReviews);
  protected readonly texts$ = loadTexts('eBondsWarningSheet');
  protected readonly warnings$ = loadWords('warnings');
  protected isOpen = false;
  /** It stays while the sheet sinks. */
  protected warning: Warning = 'LONGTENOR';
  protected contingent?: string;
  protected isRead = false;

  @Input({ required: true }) bond!: BondRecord;
  @Output() readonly agreed = new EventEmitter<void>();

  /** One that he has accepted stands there as he left it. */
  open(warning: Warning): void {
    this.warning = warning;
    this.contingent = this.reviews.of(this.bond).contingentIndicator;
    // Set anew at each opening, so that the tick for one warning isn't carried over to the next.
    this.isRead = this.reviews.hasViewed(this.bond, warning);
    this.isOpen = true;
  }

  protected get canAgree(): boolean {
    // 'WITHCONTIGENT' needs a choice besides the tick: ticked but without a choice, the button
    // stays disabled.
    return this.isRead && (this.warning !== 'WITHCONTIGENT' || this.contingent !== undefined);
  }

  protected goAgree(): void {
    const { warning, contingent } = this;
    // The other warnings send an empty object, since `open` loads an earlier choice for them too
    // and it doesn't belong to them.
    this.reviews.note(
      this.bond,
      warning,
      warning === 'WITHCONTIGENT' ? { contingentIndicator: contingent } : {},
    );
    this.isOpen = false;
    // Has to come last. The buy button answers with `buy()`, which asks for the next warning and
    // may open this same sheet again at once: the note must be there by then, and a later `isOpen
    // = false` would shut the sheet just opened.
    this.agreed.emit();
  }
}
