import { Component, EventEmitter, Input, Output } from '@angular/core';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

/**
 * A code of digits: one input, with a box drawn for each digit under it. So the phone can fill in the code that
 * came by message, and a copied code can be put in whole.
 */
@Component({
  selector: 'code-boxes',
  imports: [FieldError],
  template: `
    <label [for]="id">{{ label }}</label>
    <div class="code">
      <input
        #box
        [id]="id"
        [type]="isSecret ? 'password' : 'text'"
        inputmode="numeric"
        autocomplete="one-time-code"
        [value]="value"
        [attr.aria-label]="spokenLabel || null"
        [attr.aria-invalid]="error ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (input)="change(box)"
        (click)="box.setSelectionRange(length, length)"
      />
      @for (digit of digits; track $index) {
        <span
          aria-hidden="true"
          [class.next]="$index === value.length || ($last && value.length === length)"
          [style]="boxStyle"
          >{{ isSecret && digit ? '●' : digit }}</span
        >
      }
    </div>
    <field-error [id]="id + '-error'" [title]="errorTitle" [text]="error" />
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: var(--space-3);
      text-align: center;
    }

    label:empty {
      display: none;
    }

    .code {
      position: relative;
      display: flex;
      justify-content: center;
      gap: var(--space-2);
      width: 100%;
    }

    /* Over the boxes, so that a tap or a long press on any of them reaches it. */
    input {
      position: absolute;
      width: 100%;
      height: 100%;
      border: 0;
      outline: none;
      opacity: 0;
    }

    span {
      display: grid;
      flex: 0 1 3rem;
      place-items: center;
      height: 3.5rem;
      border: 1px solid var(--ink-soft);
      border-radius: var(--radius-m);
      background: var(--paper);
      font-size: var(--text-l);
      font-weight: 600;
      transition: border-color var(--quick) var(--ease);
    }

    input:focus ~ .next {
      border-color: var(--action);
      box-shadow: inset 0 0 0 1px var(--action);
    }

    [aria-invalid] ~ span {
      border-color: var(--bad);
    }
  `,
})
export class CodeBoxes {
  readonly id = fieldId();
  @Input() length = 6;
  @Input() value = '';
  @Input() label = '';
  /** In place of the label, for screen readers. */
  @Input() spokenLabel = '';
  @Input() error = '';
  @Input() errorTitle = '';
  @Input() isSecret = false;
  @Input() boxStyle?: Readonly<Record<string, string>>;
  @Output() readonly valueChange = new EventEmitter<string>();
  /** The last digit is in. */
  @Output() readonly complete = new EventEmitter<string>();

  get digits(): readonly string[] {
    return Array.from({ length: this.length }, (_, index) => this.value.charAt(index));
  }

  change(box: HTMLInputElement): void {
    const code = box.value.replace(/\D/g, '').slice(0, this.length);
    box.value = code;
    // A key too many changes nothing, and a full code is handed over once.
    if (code === this.value) return;
    this.value = code;
    this.valueChange.emit(code);
    if (code.length === this.length) this.complete.emit(code);
  }
}
