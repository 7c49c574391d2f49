import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { safeMarkup } from '#base/markup';

/** Asks the customer for a decision. Closing the sheet is a no. */
@Component({
  selector: 'question-sheet',
  imports: [controls],
  template: `
    <zorv-bottomsheet [status]="status" [showCrossIcon]="false" (resetContent)="no.emit()">
      <ng-content />
      <h2>{{ title }}</h2>
      <p [innerHTML]="clean(text)"></p>
      @if (yesText) {
        <zorv-button [text]="yesText" (onTouchOrClickEmitter)="yes.emit()" />
      }
      <button type="button" class="button button-quiet" (click)="no.emit()">{{ noText }}</button>
    </zorv-bottomsheet>
  `,
})
export class QuestionSheet {
  @Input() status = false;
  @Input() title = '';
  /** May hold markup. */
  @Input() text = '';
  /** Without it, there is nothing to agree to. */
  @Input() yesText = '';
  @Input() noText = '';
  @Output() readonly yes = new EventEmitter<void>();
  @Output() readonly no = new EventEmitter<void>();
  readonly clean = safeMarkup;
}
