import { Component, EventEmitter, Input, Output } from '@angular/core';
import { CodeBoxes } from './code-boxes';

/** A secret code, such as the unlock code of the soft token. */
@Component({
  selector: 'zorv-pin',
  imports: [CodeBoxes],
  template: `
    <code-boxes
      [isSecret]="true"
      [length]="pinLength"
      [value]="pinValue"
      [label]="labelText"
      [error]="errorText"
      [errorTitle]="errorTextTitle"
      [boxStyle]="pinStyles"
      (valueChange)="pinValue = $event; pinValueChange.emit($event)"
      (complete)="onCompletePinEntry.emit($event)"
    />
  `,
})
export class Pin {
  @Input() pinLength = 6;
  /** Bind it both ways, and the empty text empties the boxes. */
  @Input() pinValue = '';
  @Input() labelText = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  @Input() pinStyles?: Readonly<Record<string, string>>;
  @Output() readonly pinValueChange = new EventEmitter<string>();
  @Output() readonly onCompletePinEntry = new EventEmitter<string>();
}
