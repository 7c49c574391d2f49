import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { type Refusal, refusalText, refusalTitle } from '../refusals';
import { loadTexts, type Texts } from '../texts';

/** Says why the bank takes a bill not as it is. */
@Component({
  selector: 'refusal-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="isOpen"
        [title]="last ? refusalTitle(last, wordsIn(texts)) : ''"
        [text]="(last ? refusalText(last, wordsIn(texts)) : '') | safeMarkup"
        [noText]="texts.Btn_Close"
        (no)="closed.emit()"
      />
    }
  `,
})
export class RefusalSheet {
  readonly texts$ = loadTexts('PayBill_300');
  readonly refusalTitle = refusalTitle;
  readonly refusalText = refusalText;
  isOpen = false;
  /** Its words stay while the sheet goes down. */
  last?: Refusal;
  @Input({ required: true }) set refusal(refusal: Refusal | undefined) {
    this.isOpen = refusal !== undefined;
    this.last = refusal ?? this.last;
  }
  /** Where a bill is only looked up, the page has words of its own for it. */
  @Input() words?: Texts['PayBill_200'];
  @Output() readonly closed = new EventEmitter<void>();

  wordsIn(texts: Texts['PayBill_300']): Texts['PayBill_300'] {
    const { words } = this;
    if (!words) return texts;
    return {
      ...texts,
      ...words,
      Err_PayBillJomPayPastPmtDueDateHeader: words.Err_PayBillPastPmtDueDateHeader,
      Err_PayBillJomPayPastPmtDueDateDesc1: words.Err_PayBillPastPmtDueDateDesc1,
    };
  }
}
