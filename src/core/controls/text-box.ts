import {
  afterNextRender,
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  Output,
  ViewChild,
} from '@angular/core';
import { typeAmount } from '#base/amount-entry';
import { currencyDecimals } from '#base/money';
import { AppUtils } from '#core/market/app-utils';
import { FieldError } from './field-error';
import { fieldId } from './field-id';
import { keepAllowed, kinds, rewrite } from './typing';

/** One line of text, or an amount in the market's form, under a label that makes room for it. */
@Component({
  selector: 'zorv-textbox, zorv-mdTextBox',
  imports: [FieldError],
  // The id belongs to the input inside.
  host: { '[attr.id]': 'null' },
  template: `
    @let kind = kinds[valueType];
    @let label = labelText || placeholder;
    <div class="field-box" [style.font-size]="fontSize">
      @if (currencySymbol) {
        <span class="field-sign" aria-hidden="true">{{ currencySymbol }}</span>
      }
      <input
        #box
        [id]="id"
        [type]="kind.type"
        [attr.inputmode]="kind.inputmode"
        [autocomplete]="kind.autocomplete"
        [value]="value"
        [placeholder]="placeholder === label ? ' ' : placeholder || ' '"
        [readOnly]="readonly || activeSelect"
        [autofocus]="autoFocus"
        [attr.maxlength]="valueType === 'number' || valueType === 'amount' ? null : maxlength"
        [attr.minlength]="minlength"
        [attr.aria-label]="a11yAria || null"
        [attr.aria-invalid]="errorText ? true : null"
        [attr.aria-describedby]="id + '-error'"
        (input)="change($event)"
        (focus)="focusInEmitter.emit($event)"
        (blur)="focusOutEmitter.emit($event)"
      />
      <label [for]="id">{{ label }}</label>
      @if (activeSelect) {
        <svg viewBox="0 0 12 12" aria-hidden="true"><path d="m2 4 4 4 4-4" /></svg>
      }
    </div>
    <field-error [id]="id + '-error'" [title]="errorTextTitle" [text]="errorText" />
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class TextBox {
  private readonly utils = inject(AppUtils);

  @Input() id = fieldId();
  @Input() value = '';
  @Input() labelText = '';
  @Input() placeholder = '';
  @Input() errorText = '';
  @Input() errorTextTitle = '';
  @Input() a11yAria = '';
  @Input() maxlength?: number;
  @Input() minlength?: number;
  @Input() readonly = false;
  /** The box stands for a list that a tap opens. */
  @Input() activeSelect = false;
  @Input() autoFocus = false;
  /** With its unit. */
  @Input() fontSize?: string;
  @Input() valueType: keyof typeof kinds = 'text';
  @Input() currencySymbol = '';
  @Input() thousandSeparator = this.utils.getThousandSeparator();
  @Input() decimalSeparator = this.utils.getDecimalSeparator();
  /** Decimals may be typed. */
  @Input() decimalFormat = true;
  /** How many, where it is not the currency that says so: units of a fund have more. */
  @Input() digitLength?: number;
  /** Each digit moves the decimal sign of an amount, once it is there. Digits without it are a whole amount. */
  @Input() movingPoint = false;
  /** What the box keeps of a text, after each change. */
  @Input() mend?: (typed: string) => string;

  /** The text as it stands in the box. `readTyped` of the app utilities reads an amount. */
  @Output() readonly onChangeEmitter = new EventEmitter<string>();
  @Output() readonly focusInEmitter = new EventEmitter<FocusEvent>();
  @Output() readonly focusOutEmitter = new EventEmitter<FocusEvent>();

  @ViewChild('box', { static: true }) private readonly box!: ElementRef<HTMLInputElement>;
  readonly kinds = kinds;

  constructor() {
    afterNextRender(() => this.autoFocus && this.focus());
  }

  focus(): void {
    this.box.nativeElement.focus();
  }

  blur(): void {
    this.box.nativeElement.blur();
  }

  change(event: Event): void {
    const box = this.box.nativeElement;
    if (this.valueType === 'amount') {
      typeAmount(box, event, this.value, {
        thousands: this.thousandSeparator,
        decimal: this.decimalSeparator,
        decimals: this.decimalFormat ? (this.digitLength ?? currencyDecimals(this.currency)) : 0,
        isMoving: this.movingPoint,
      });
    }
    if (this.valueType === 'number') keepAllowed(box, /\D/g);
    // An amount or a number that is cut would be another. The platform bounds all else. Separators count, too.
    if (box.value.length > Math.max(this.maxlength ?? Infinity, this.value.length)) {
      box.value = this.value;
      return;
    }
    if (this.mend) {
      const caret = this.mend(box.value.slice(0, box.selectionStart ?? 0)).length;
      rewrite(box, this.mend(box.value), caret);
    }
    this.value = box.value;
    this.onChangeEmitter.emit(this.value);
  }

  /** The sign before the amount may be a currency's code. */
  private get currency(): string {
    return /^[A-Z]{3}$/.test(this.currencySymbol) ? this.currencySymbol : this.utils.getLocalCurrency();
  }
}
