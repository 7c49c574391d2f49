import { Component, EventEmitter, Input, Output, ViewChild } from '@angular/core';
import { CodeBoxes } from './code-boxes';
import { type Key, KeyPad } from './key-pad';
import { controlWords } from './words';

/** A code that the customer knows, such as the unlock code of the soft token. The page's own keys take it. */
@Component({
  selector: 'zorv-pin',
  imports: [CodeBoxes, KeyPad],
  template: `
    <code-boxes
      [hasOwnKeys]="true"
      [isSecret]="isSecret"
      [isBusy]="isBusy"
      [length]="pinLength"
      [value]="pinValue"
      [spokenLabel]="a11yAria"
      [error]="errorText"
      [errorTitle]="errorTextTitle"
      [news]="news"
      [boxStyle]="pinStyles"
      (valueChange)="pinValue = $event; pinValueChange.emit($event)"
      (complete)="onCompletePinEntry.emit($event)"
    />
    <ng-content />
    <key-pad
      [backLabel]="backAria"
      [deleteLabel]="deleteAria || words().Lbl_DeleteDigit"
      (keyPress)="onButtonClick($event)"
    />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-3);
    }
  `,
})
export class Pin {
  protected readonly words = controlWords();

  @Input() pinLength = 6;
  /** Bind it both ways, and the empty text empties the boxes. */
  @Input() pinValue = '';
  /** Names the code. */
  @Input() a11yAria = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  /** What there is to say besides errors. */
  @Input() news = '';
  @Input() pinStyles?: Readonly<Record<string, string>>;
  /** Shows dots for digits. */
  @Input() isSecret = true;
  /** The code is on its way. */
  @Input() isBusy = false;
  @Input() deleteAria = '';
  /** Without it there is no key that leads back. */
  @Input() backAria = '';
  @Output() readonly pinValueChange = new EventEmitter<string>();
  @Output() readonly onCompletePinEntry = new EventEmitter<string>();
  @Output() readonly back = new EventEmitter<void>();

  @ViewChild(CodeBoxes, { static: true }) private readonly boxes!: CodeBoxes;

  onButtonClick(key: Key): void {
    if (key === 'back') this.back.emit();
    else this.boxes.take(key === 'backspace' ? this.pinValue.slice(0, -1) : this.pinValue + key);
  }
}
