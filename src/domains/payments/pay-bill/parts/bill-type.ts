/*
 * Offers a company's bill types in a select. While types has no value, a loading state with its
 * own failure text stands in for it. The field keeps no choice itself: it emits codeChange, and
 * the parent has to pass the new code back in.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, Input, Output } from '@angular/core';
import { controls } from '#core/controls/controls';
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
        <loading-state [of]="types" [failure]="texts.Err_BillTypes" />
      } @else if (types.value.length) {
        <zorv-custom-select
          [desc]="label || texts.Lbl_PayBillReviewBillType"
          [options]="optionsIn(types.value)"
          [chosen]="code"
          [isFixed]="types.value.length === 1"
          [errorText]="isWrong ? texts.Err_BillType : ''"
          (newValue)="codeChange.emit($event)"
        />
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
  readonly texts$ = loadTexts('PayBill_300');
  /**
   * An empty array is a loaded value, not a missing one: it ends the loading state and shows
   * nothing.
   */
  @Input({ required: true }) types!: Loading<readonly BillType[]>;
  /**
   * With a single type the select is fixed and this class emits nothing by itself, so the parent
   * should supply that code; isComplete rejects an empty billType as soon as there are types.
   */
  @Input({ required: true }) code!: string;
  @Input() label = '';
  @Input() isWrong = false;
  @Output() readonly codeChange = new EventEmitter<string>();

  optionsIn(types: readonly BillType[]) {
    return types.map(({ billTypeCode, billDescription }) => ({
      value: billTypeCode,
      label: billDescription,
    }));
  }
}
