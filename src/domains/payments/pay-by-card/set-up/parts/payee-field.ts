/*
 * Shows one Field as a dropdown or a text box and passes each change up through valueChange,
 * keeping no value of its own. A text box also follows the focus: with it, the whole value shows
 * and no error does; without it, the value may be masked and faultIn is consulted.
 */
import { AsyncPipe } from '@angular/common';
import { Component, EventEmitter, inject, Input, Output } from '@angular/core';
import { fillIn } from '#base/text';
import { controls } from '#core/controls/controls';
import { AppStore } from '#core/stores/app-store';
import { faultIn, type Field } from '../merchant-fields';
import { maskingAccountNo } from '../payee';
import { loadTexts, type Texts } from '../../texts';

/** One thing that is asked about a payee. It says what is wrong once the customer has left it. */
@Component({
  selector: 'payee-field',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      @if (field.inputType === 'dropdown') {
        <zorv-custom-select
          [desc]="field.fieldName"
          [options]="choices"
          [chosen]="value"
          (newValue)="valueChange.emit($event)"
        />
      } @else {
        <zorv-textbox
          [labelText]="field.fieldName"
          [valueType]="field.inputType === 'number' ? 'number' : 'text'"
          [mend]="mend"
          [maxlength]="field.fieldMaximumLength"
          [value]="shown"
          [errorText]="errorIn(texts)"
          (focusInEmitter)="hasFocus = true"
          (focusOutEmitter)="focusOut()"
          (onChangeEmitter)="valueChange.emit($event)"
        />
      }
    }
  `,
})
export class PayeeField {
  protected readonly texts$ = loadTexts('TollwaySetup_200');
  /**
   * An empty character from the configuration falls back to the bullet as well. With an empty one,
   * maskingAccountNo would drop the hidden part instead of covering it.
   */
  private readonly maskCharacter = inject(AppStore).getGlobalConfig().getMaskCharacter() || '•';
  protected hasFocus = false;
  /**
   * Never goes back to false, so after the first departure an error can show whenever the box
   * lacks focus.
   */
  private isLeft = false;

  @Input({ required: true }) field!: Field;
  @Input({ required: true }) value!: string;
  /** What the page says is wrong with it. */
  @Input() error = '';
  /** Only its last digits show while he is elsewhere. */
  @Input() isMasked = false;
  @Output() readonly valueChange = new EventEmitter<string>();
  @Output() readonly leave = new EventEmitter<void>();

  /**
   * The empty choice comes first, and only for a minimum length of exactly 0; a field without a
   * minimum doesn't get it.
   */
  protected get choices() {
    const { listFieldValueArray: all = [], fieldMinimumLength } = this.field;
    // What may stay empty can be emptied again.
    return fieldMinimumLength === 0 ? [{ value: '', label: '' }, ...all] : all;
  }

  /** The number itself stays whole. */
  protected get shown(): string {
    // With the bullet, 12345678 shows as ••••5678 until the box has focus. Four characters or
    // fewer show whole.
    return this.isMasked && !this.hasFocus ? maskingAccountNo(this.value, this.maskCharacter) : this.value;
  }

  protected get mend(): ((typed: string) => string) | undefined {
    // Drops all but digits and dots, so '12a.5' becomes '12.5'. Other types get no such function.
    return this.field.inputType === 'numberwithDot' ? (typed) => typed.replace(/[^\d.]/g, '') : undefined;
  }

  protected errorIn(texts: Texts['TollwaySetup_200']): string {
    if (this.hasFocus || !this.isLeft) return '';
    const fault = faultIn(this.field, this.value);
    // The page's own error goes before the field's fault. With neither, error is the empty string,
    // which means no message.
    if (this.error || !fault) return this.error;
    return fillIn(texts.Txt_Faults[fault], { count: this.field.fieldMinimumLength ?? 1 });
  }

  protected focusOut(): void {
    this.hasFocus = false;
    this.isLeft = true;
    this.leave.emit();
  }
}
