import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
import { fieldId } from '#core/controls/field-id';
import type { Loading } from '#core/controls/loading';
import type { BillType } from '../payees';
import { loadTexts } from '../texts';

/** Which kind of bill is paid. Of one there is nothing to choose, and of none nothing to show. */
@Component({
  selector: 'bill-type',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (!types.value) {
        <loading-state [of]="types" [failure]="texts.Err_Load" />
      } @else if (types.value.length) {
        <div class="field">
          <label [for]="id">{{ texts.Lbl_PayBillReviewBillType }}</label>
          <select
            #list
            [id]="id"
            [disabled]="types.value.length === 1"
            [attr.aria-invalid]="isWrong || null"
            (change)="codeChange.emit(list.value)"
          >
            <option value="" hidden></option>
            @for (type of types.value; track type.billTypeCode) {
              <option [value]="type.billTypeCode" [selected]="type.billTypeCode === code">
                {{ type.billDescription }}
              </option>
            }
          </select>
          @if (isWrong) {
            <p class="field-error" role="alert">{{ texts.Err_BillType }}</p>
          }
        </div>
      }
    }
  `,
  styles: `
    /* Where there is nothing to choose, it takes no room. */
    :host(:empty) {
      display: none;
    }
  `,
})
export class BillTypeField {
  readonly id = fieldId();
  readonly texts$ = loadTexts('PayBill_290');
  @Input({ required: true }) types!: Loading<readonly BillType[]>;
  @Input({ required: true }) code!: string;
  @Input() isWrong = false;
  @Output() readonly codeChange = new EventEmitter<string>();
}
