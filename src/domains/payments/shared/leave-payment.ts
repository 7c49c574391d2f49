import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { loadTexts } from './texts';

/** Asks a customer who turns away from a payment whether he means it. */
@Component({
  selector: 'leave-payment',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="sheetStatus"
        [title]="texts.Txt_PaymentLeaveTxnTxt"
        [text]="texts.Txt_PaymentLeaveDesc"
        [yesText]="texts.Btn_Leave"
        [noText]="texts.Btn_Stay"
        (yes)="navigateEmitter.emit(true)"
        (no)="navigateEmitter.emit(false)"
      />
    }
  `,
})
export class Payment700 {
  protected readonly texts$ = loadTexts('Payment_700');
  @Input() sheetStatus = false;
  /** Whether he leaves. */
  @Output() readonly navigateEmitter = new EventEmitter<boolean>();
}
