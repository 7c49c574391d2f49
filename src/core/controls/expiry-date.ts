import { Component, ElementRef, inject, Input } from '@angular/core';
import { FieldError } from './field-error';
import { fieldId } from './field-id';

export interface MonthOfYear {
  mm: string;
  yyyy: string;
}

/**
 * When a card expires, as a month and a year of four digits. Both are written into the record that the screen
 * binds; after each change, typed or filled in by the phone, the screen hears one `keyup`.
 */
@Component({
  selector: 'zorv-expiry-date',
  imports: [FieldError],
  template: `
    <div class="field-box">
      <input
        inputmode="numeric"
        autocomplete="cc-exp"
        maxlength="7"
        [id]="id"
        [placeholder]="placeholder || ' '"
        [value]="text"
        [attr.aria-invalid]="errorText ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (input)="change($event)"
        (keyup)="$event.stopPropagation()"
      />
      <label [for]="id">{{ label }}</label>
    </div>
    <field-error [id]="id + '-error'" [title]="errorTextTitle" [text]="errorText" />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ExpiryDate {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly id = fieldId();

  @Input() label = '';
  @Input() placeholder = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  @Input() value: MonthOfYear = { mm: '', yyyy: '' };
  /** A month typed with one digit gets its zero. */
  @Input() dateManipulation = true;
  @Input() minYear = 0;
  @Input() maxYear = 9999;

  get text(): string {
    const { mm, yyyy } = this.value;
    return mm.length === 2 ? `${mm}/${yyyy}` : mm;
  }

  change(event: Event): void {
    const box = event.target as HTMLInputElement;
    const typed = box.value.replace(/[^\d/]/g, '');
    const [month = '', year = ''] = typed.includes('/')
      ? typed.split('/')
      : [typed.slice(0, 2), typed.slice(2)];
    // Deleting the stroke deletes the digit before it.
    const strokeIsGone = this.text.endsWith('/') && (event as InputEvent).inputType?.startsWith('delete');
    this.value.mm = strokeIsGone ? month.slice(0, -1) : this.possibleMonth(month, typed.includes('/'));
    this.value.yyyy = this.possibleYear(year);
    box.value = this.text;
    this.element.dispatchEvent(new Event('keyup', { bubbles: true }));
  }

  /** A digit that can't be right is not taken. */
  private possibleMonth(digits: string, isComplete: boolean): string {
    const month = digits.slice(0, 2);
    if (month.length === 2) return Number(month) >= 1 && Number(month) <= 12 ? month : month.charAt(0);
    return this.dateManipulation && (isComplete || month > '1') && month > '0' ? `0${month}` : month;
  }

  /** Cards have the last two digits only. No year that is possible begins with them, but for "20". */
  private possibleYear(digits: string): string {
    const typed = digits.slice(0, 4);
    const year = typed.length === 2 && typed !== '20' ? `20${typed}` : typed;
    const isPossible = year.length < 4 || (Number(year) >= this.minYear && Number(year) <= this.maxYear);
    return isPossible ? year : typed.slice(0, -1);
  }
}
