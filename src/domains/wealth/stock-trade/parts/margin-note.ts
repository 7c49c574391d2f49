/*
 * Shows a row with a warning icon and, on a tap, a sheet that has the row's words as its title.
 * Neither is there until the texts have loaded, and one flag opens and closes the sheet.
 */
import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from '../texts';

/** What he sells stands behind a loan. A tap says what that means. */
@Component({
  selector: 'margin-note',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <div class="card">
        <button type="button" list-row icon="warning" (click)="isExplained = true">
          {{ texts.Txt_MarginCheck_SettlementAccountText }}
        </button>
      </div>
      <question-sheet
        [status]="isExplained"
        [title]="texts.Txt_MarginCheck_SettlementAccountText"
        [text]="texts.Txt_MarginCall"
        [noText]="texts.Btn_Close"
        (no)="isExplained = false"
      />
    }
  `,
  styles: ':host { display: contents; }',
})
export class MarginNote {
  protected readonly texts$ = loadTexts('TradeNow600');
  /**
   * Set by the row and cleared by the sheet's own close, so it can be opened again.
   */
  protected isExplained = false;
}
