import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Markup, safeMarkup } from '#base/markup';
import { controls } from '#core/controls/controls';
import { type Refusal, refusalText } from '../refusals';
import { loadTexts, type Texts } from '../texts';

/** Says why the bank takes a bill not as it is. */
@Component({
  selector: 'refusal-sheet',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <question-sheet
        [status]="isOpen"
        [title]="last ? texts[titleOf(last)] : ''"
        [text]="last ? text(last, texts) : ''"
        [noText]="texts.Btn_Close"
        (no)="closed.emit()"
      />
    }
  `,
})
export class RefusalSheet {
  readonly texts$ = loadTexts('PayBill_300');
  isOpen = false;
  /** Its words stay while the sheet goes down. */
  last?: Refusal;
  @Input({ required: true }) set refusal(refusal: Refusal | undefined) {
    this.isOpen = refusal !== undefined;
    this.last = refusal ?? this.last;
  }
  @Output() readonly closed = new EventEmitter<void>();

  titleOf({ reason }: Refusal) {
    return `Err_PayBill${reason}Header` as const;
  }

  text(refusal: Refusal, texts: Texts['PayBill_300']): Markup {
    return safeMarkup(refusalText(refusal, texts));
  }
}
