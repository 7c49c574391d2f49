import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, type OnChanges, Output } from '@angular/core';
import { take } from 'rxjs';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { paymentOrigin } from './origin';
import { loadTexts } from './texts';

/** Asks a customer who turns away from a payment whether he means it. Then it leads away. */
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
        (yes)="leave()"
        (no)="navigateEmitter.emit(false)"
      />
    }
  `,
})
export class Payment700 implements OnChanges {
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();
  protected readonly texts$ = loadTexts('Payment_700');
  @Input() sheetStatus = false;
  /** How he leaves, where that isn't to where he came from to pay. */
  @Input() wayOut = (): void => this.wayBack.leave(this.origin);
  /** He has been asked, in these words. */
  @Output() readonly asked = new EventEmitter<string>();
  /** Whether he leaves. */
  @Output() readonly navigateEmitter = new EventEmitter<boolean>();

  ngOnChanges(): void {
    if (!this.sheetStatus) return;
    this.texts$.pipe(take(1)).subscribe((texts) => this.asked.emit(texts.Txt_PaymentLeaveTxnTxt));
  }

  protected leave(): void {
    this.navigateEmitter.emit(true);
    this.wayOut();
  }
}
