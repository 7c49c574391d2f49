import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { type Markup, safeMarkup } from '#base/markup';
import { settings } from '#base/settings';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import type { Refusal } from '../refusals';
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
  readonly texts$ = loadTexts('PayBill_Refusals');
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

  /** Some name the number to call. */
  text({ reason }: Refusal, texts: Texts['PayBill_Refusals']): Markup {
    const phone = settings.links.customerService;
    return safeMarkup(fillIn(texts[`Err_PayBill${reason}Desc1`], { phone, call: phone.replaceAll(' ', '') }));
  }
}
