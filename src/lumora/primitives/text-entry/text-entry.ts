import { Directive, type ElementRef, EventEmitter, inject, Input, Output, ViewChild } from '@angular/core';
import type { AmountEntry } from '#base/amount-entry';
import { currencyDecimals } from '#base/money';
import { fieldId } from '#core/controls/field-id';
import { type Kind, kinds } from '#core/controls/typing';
import { AppUtils } from '#core/market/app-utils';
import { EngineTexts } from '#lumora/texts';
import type { Aria } from '../core/aria';
import { LumoraUiuxBase } from '../core/uiux-base';
import { type BoxTraits, staysInside } from './parts';
import { type Patterns, restricted, type Rule, typed, wouldBreakWord } from './rules';

/**
 * What all fields with one text have. Their template holds `<input #box [entryBox]="traits">`, which tells `take`
 * and `enter`, in a frame that tells `leave`. A host writes the text back into what it binds: `[(value)]`.
 */
@Directive({ host: { class: 'entry', '(compositionend)': 'takeWord($event)' } })
export abstract class TextEntry extends LumoraUiuxBase {
  /** The text as it stands in the box: an amount is in the market's notation. */
  @Input() value?: string;
  /** Shows while the box is empty. */
  @Input() placeholder?: string;
  /** "text", "number", "tel", "email" or "password". */
  @Input() valueType?: string;
  /** The phone's keyboard, where it is not the one that goes with `valueType`. */
  @Input() inputMode?: string;
  /** Names a pattern: "AlphaOnly", "FirstAlphaNumeric", "NumericOnly", "AlphaNumeric", "AlphaNumericSpace". */
  @Input() restrictType?: string;
  /** More patterns by name, of characters that are dropped. */
  @Input() regex?: Patterns;
  /** It takes neither text nor focus. */
  @Input() isDisabled?: boolean;
  /** Its text can be read and copied only. */
  @Input() isReadonly?: boolean;
  /** Editing begins with an empty box. */
  @Input() clearValueBeforeInput?: boolean;
  /** The text, after each change that the field has taken. */
  @Output() readonly valueChange = new EventEmitter<string>();
  @Output() readonly focusIn = new EventEmitter<FocusEvent>();
  /** The focus has left the box and its buttons. */
  @Output() readonly focusOut = new EventEmitter<FocusEvent>();

  @ViewChild('box') readonly inputBox?: ElementRef<HTMLInputElement>;

  protected readonly id = fieldId();
  protected readonly texts = inject(EngineTexts).current;
  protected isEditing = false;

  protected get text(): string {
    return String(this.value ?? '');
  }

  protected get isLocked(): boolean {
    return Boolean(this.isDisabled || this.isReadonly || this.state === 'disabled');
  }

  protected get kind(): Kind {
    return this.valueType && this.valueType in kinds ? (this.valueType as Kind) : 'text';
  }

  protected get rules(): readonly Rule[] {
    return [restricted(this)];
  }

  /** What screen readers are told of the box itself. */
  protected get boxAria(): Aria | undefined {
    return this.aria;
  }

  protected get traits(): BoxTraits {
    const { id, text, kind, inputMode, placeholder } = this;
    const disabled = this.isDisabled || this.state === 'disabled';
    return {
      id,
      text,
      kind,
      inputMode,
      placeholder,
      disabled,
      readonly: this.isReadonly,
      aria: this.boxAria,
    };
  }

  focusInputElement(): void {
    this.inputBox?.nativeElement.focus();
  }

  /** Empties the box and puts the caret into it. */
  clearInput(): void {
    if (this.isLocked) return;
    this.focusInputElement();
    this.change('');
  }

  protected take(event: Event): void {
    if (this.kind === 'text' && wouldBreakWord(event, this.text, this.rules)) return;
    this.change(typed(event, this.text, this.rules));
  }

  /** What had to wait for the word's end is judged now. */
  protected takeWord(event: Event): void {
    if (this.kind === 'text') this.take(event);
  }

  protected change(text: string): void {
    if (text === this.text) return;
    this.value = text;
    // Whoever hears of the change may read the element before it is drawn anew.
    const box = this.inputBox?.nativeElement;
    if (box && box.value !== text) box.value = text;
    this.report();
  }

  protected report(): void {
    this.valueChange.emit(this.text);
  }

  protected enter(event: FocusEvent): void {
    if (this.isEditing || this.isLocked) return;
    this.isEditing = true;
    if (this.clearValueBeforeInput) this.change('');
    this.focusIn.emit(event);
  }

  protected leave(event: FocusEvent): void {
    if (!this.isEditing || staysInside(event)) return;
    this.isEditing = false;
    this.finish(event);
    this.focusOut.emit(event);
  }

  /** Editing has ended, and the host is about to hear of it. */
  protected finish(_event: FocusEvent): void {}

  /** Whoever still refers to the field keeps no secret by it. */
  override ngOnDestroy(): void {
    super.ngOnDestroy();
    if (this.kind !== 'password') return;
    this.value = '';
    if (this.inputBox) this.inputBox.nativeElement.value = '';
  }
}

/** A field that may hold an amount. */
@Directive()
export abstract class AmountCapableEntry extends TextEntry {
  /** In place of the market's. */
  @Input() thousandSeparator?: string;
  /** In place of the market's. */
  @Input() decimalSeparator?: string;
  /** How many decimals may be typed, in place of the currency's. */
  @Input() fixedPoint?: number;

  private readonly utils = inject(AppUtils);

  /** The sign before the amount may be a currency's code. */
  protected notationOf(sign = ''): AmountEntry {
    const { thousands, decimal, currency } = this.utils.format;
    return {
      thousands: this.thousandSeparator ?? thousands,
      decimal: this.decimalSeparator || decimal,
      decimals: this.fixedPoint ?? currencyDecimals(/^[A-Z]{3}$/.test(sign) ? sign : currency),
    };
  }
}
