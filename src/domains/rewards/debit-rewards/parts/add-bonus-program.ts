/*
 * Shows the chosen programmes once more, with a button to add them and one to close. It sends
 * nothing and keeps no state of its own: the parent passes in the programmes, the progress and the
 * problem, and acts on the two events.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import type { BonusProgram } from '../debit-rewards';
import { loadTexts } from '../texts';
import { ProgramRow } from './program-row';

/** The last look at the programmes that the card is about to join. */
@Component({
  selector: 'add-bonus-program',
  imports: [AsyncPipe, controls, ProgramRow],
  template: `
    @if (texts$ | async; as texts) {
      <h2>{{ texts.Hdr_Confirm }}</h2>
      <div>
        @for (program of bonusPrograms; track program.bonusProgramCode) {
          <div list-row icon="star">
            <program-row [program]="program" [validity]="texts.Txt_AddBonusProgram_Validity" />
          </div>
        }
      </div>
      <notice-box kind="bad" [text]="problem" />
      <zorv-button [text]="texts.Btn_Add" [spinnerBtn]="isBusy" (onTapEmitter)="addBonus.emit()" />
      <zorv-button quiet [text]="texts.Btn_Close" [disabled]="isBusy" (onTapEmitter)="closePopup.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-4);
    }
  `,
})
export class AddBonusProgram {
  protected readonly texts$ = loadTexts('DebitRewards');

  @Input({ required: true }) bonusPrograms!: readonly BonusProgram[];
  /**
   * Turns on the spinner of the add button and disables the close button for as long as the parent
   * is sending.
   */
  @Input() isBusy = false;
  /** Why they could not be added. */
  @Input() problem = '';
  /**
   * Neither event carries a value, as the parent already holds the programmes.
   */
  @Output() readonly closePopup = new EventEmitter<void>();
  @Output() readonly addBonus = new EventEmitter<void>();
}
