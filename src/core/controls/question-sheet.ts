import { booleanAttribute, Component, EventEmitter, Input, Output } from '@angular/core';
import type { TextOrMarkup } from '#base/markup';
import { BottomSheet } from './bottom-sheet';
import { Button } from './button';
import { ShowMarkup } from './markup';

/** Asks the customer for a decision. Closing the sheet is a no. What is marked `at-end` stands below the buttons. */
@Component({
  selector: 'question-sheet',
  imports: [BottomSheet, Button, ShowMarkup],
  template: `
    <zorv-bottomsheet [status]="status" [showCrossIcon]="false" (resetContent)="no.emit()">
      <ng-content />
      <h2 [markup]="title"></h2>
      <p [markup]="text"></p>
      @if (yesText) {
        <zorv-button [quiet]="isWarning" [text]="yesText" (onTapEmitter)="yes.emit()" />
      }
      <button type="button" class="button" [class.button-quiet]="yesText && !isWarning" (click)="no.emit()">
        {{ noText }}
      </button>
      <ng-content select="[at-end]" />
    </zorv-bottomsheet>
  `,
  styles: `
    :host {
      display: contents;
      text-align: center;
    }
  `,
})
export class QuestionSheet {
  @Input() status = false;
  @Input() title: TextOrMarkup = '';
  @Input() text: TextOrMarkup = '';
  /** Without it, there is nothing to agree to. */
  @Input() yesText = '';
  @Input() noText = '';
  /** The careful answer catches the eye, then. */
  @Input({ transform: booleanAttribute }) isWarning = false;
  @Output() readonly yes = new EventEmitter<void>();
  @Output() readonly no = new EventEmitter<void>();
}
