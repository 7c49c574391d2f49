/*
 * Collects the reason for declining and hands it to the parent; it sends nothing to the bank
 * itself. The radio group holds the chosen code, the text box feeds `text` through onChangeValue,
 * and send() checks the two together before it emits. isBusy and error come from the parent, while
 * errorText is the form's own and concerns only missing words.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from './texts';

export interface Reason {
  readonly code: string;
  readonly text: string;
}

/** Says nothing without the customer's own words. */
const other = 'OTHER';

/** Why the customer declines an offer. */
@Component({
  selector: 'reason-form',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <main class="page-body">
        <h1 id="reason">{{ texts.Hdr_Reason }}</h1>
        <zorv-radioButton #reasons aria-labelledby="reason" [radioGrpList]="texts.Reasons" />
        <zorv-mdTextBox
          [placeholder]="texts.Text_Placeholder_Svc4"
          [value]="text"
          [errorText]="errorText"
          [maxlength]="200"
          (onChangeEmitter)="onChangeValue($event)"
        />
        <notice-box kind="bad" [text]="error" />
      </main>
      <div class="page-actions">
        <zorv-button
          [text]="texts.Btn_Send"
          [disabled]="!reasons.selectedOption"
          [spinnerBtn]="isBusy"
          (onTapEmitter)="send(reasons.selectedOption ?? '', texts.Err_NoReason)"
        />
        <button type="button" class="button button-quiet" [disabled]="isBusy" (click)="back.emit()">
          {{ texts.Btn_Back }}
        </button>
      </div>
    }
  `,
  styles: ':host { display: contents; }',
})
export class ReasonForm {
  readonly texts$ = loadTexts('reason');

  @Input() isBusy = false;
  /** Why the last answer is not with the bank. */
  @Input() error = '';
  @Output() readonly reason = new EventEmitter<Reason>();
  /** To the offer. */
  @Output() readonly back = new EventEmitter<void>();

  text = '';
  errorText = '';

  onChangeValue(text: string): void {
    this.text = text;
    // Typing takes the complaint away at once; the next send() checks afresh.
    this.errorText = '';
  }

  send(code: string, missing: string): void {
    const text = this.text.trim();
    // Blanks alone count as no words: with OTHER, '  ' has been trimmed to '' and brings up the
    // error. With another code the empty text is emitted as it is.
    if (code === other && !text) this.errorText = missing;
    else this.reason.emit({ code, text });
  }
}
