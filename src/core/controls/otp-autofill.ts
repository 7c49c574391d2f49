import { Component, EventEmitter, Input, Output } from '@angular/core';
import { CodeBoxes } from './code-boxes';

/** A one-time code that came by message: the phone offers to fill it in. */
@Component({
  selector: 'zorv-otp-autofill',
  imports: [CodeBoxes],
  template: `
    <code-boxes
      [length]="pinLength"
      [value]="value"
      [label]="labelText"
      [spokenLabel]="labelAccessibilityText"
      [error]="errorText"
      [errorTitle]="errorTextTitle"
      [news]="news"
      [isBusy]="isBusy"
      (valueChange)="value = $event; valueChange.emit($event)"
      (complete)="onPinEntry.emit($event)"
    />
  `,
})
export class OtpAutofill {
  @Input() pinLength = 6;
  /** Bind it both ways, and the empty text empties the boxes. */
  @Input() value = '';
  @Input() labelText = '';
  @Input() labelAccessibilityText = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  /** What there is to say besides errors. */
  @Input() news = '';
  /** The code is on its way. */
  @Input() isBusy = false;
  @Output() readonly valueChange = new EventEmitter<string>();
  /** The code is complete. */
  @Output() readonly onPinEntry = new EventEmitter<string>();
}
