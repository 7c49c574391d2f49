/** What providers answer to the parts and shapes of pages. */
import type { Day } from '#base/days';
import { currencyDecimals } from '#base/money';
import { type CallFailure, usualReasons } from '#core/calls/failure';

export type { PickerOption } from '../widgets/choices/option-picker-v2/option-picker-v2';

/** A row of `ways` or `details`. All of it is plain text. */
export interface Line {
  readonly title: string;
  readonly value?: string;
  readonly note?: string;
  readonly imageIcon?: string;
  /** A heading above it. */
  readonly sectionTitle?: string;
}

interface Typed {
  /** As the customer has typed it, so that it is there when he comes back. */
  readonly value?: string;
  readonly hint?: string;
  /** Takes the hint's place, and marks the field. */
  readonly error?: string;
  /** Of an amount. */
  readonly currency?: string;
  /** The currency's own, unless only whole amounts will do. */
  readonly decimals?: number;
  /** Of a date: it has a button, whose "iconClicked" opens a `calendarSheet`. */
  readonly hasCalendar?: boolean;
  /** Of a one-time code: the phone offers the one that came by message. */
  readonly isCode?: boolean;
}

/** The view model of a `field`. */
export const fieldView = ({ value = '', hint, error, currency, decimals, hasCalendar, isCode }: Typed) => ({
  value,
  errorMsg: error,
  showErrorMsg: Boolean(error),
  inputList: {
    hintMsg: hint,
    prefix: currency,
    fixedPoint: decimals ?? (currency === undefined ? undefined : currencyDecimals(currency)),
    ...(isCode && { valueType: 'code' }),
    ...(hasCalendar && { innerIconName: 'c-calendar', isFromCalendar: true }),
  },
});

export type FieldView = ReturnType<typeof fieldView>;

interface Secret extends Pick<Typed, 'hint' | 'error'> {
  /** A PIN or a code: the phone shows its keyboard for numbers. */
  readonly isNumeric?: boolean;
  /** Turning true, it empties the field. */
  readonly isWiped?: boolean;
}

/** The view model of a `field` for a secret. What is typed stands in the field alone, and goes with it. */
export const secretView = ({ hint, error, isNumeric, isWiped = false }: Secret) => ({
  clearValue: isWiped,
  errorMsg: error,
  showErrorMsg: Boolean(error),
  inputList: {
    hintMsg: hint,
    valueType: 'password',
    ...(isNumeric && { inputMode: 'numeric', restrictType: 'NumericOnly' }),
  },
});

export type SecretView = ReturnType<typeof secretView>;

/** The view model of a `calendarSheet`. */
export interface DaysView {
  /** Says what the day is. */
  readonly title: string;
  readonly value?: Day;
  /** Where the calendar opens while no day is chosen. */
  readonly opensAt?: Day;
  readonly firstDay: Day;
  readonly lastDay: Day;
  /** Those between them that can't be chosen. */
  readonly closedDays?: readonly Day[];
}

/** The view model of a `consent`. */
export const consentView = (text: string, checked?: boolean, box?: { readonly disabled: boolean }) => ({
  text,
  checkboxInputs: { checked, ...box },
});

export type ConsentView = ReturnType<typeof consentView>;

/** The view model of a `choice`. */
export interface ChoiceView {
  readonly chosen: string | undefined;
  readonly error?: string;
}

/**
 * The outcome "refused", with the reason that the page of a failure shows: the text "Err_<code>", else what all pages say
 * of it, else the bank's, or what is said where nobody knows one.
 */
export function refused({ customCode, customMessage }: CallFailure, texts: object, otherwise?: string) {
  const own: unknown = Reflect.get(texts, `Err_${customCode}`);
  const reason = (typeof own === 'string' ? own : (usualReasons[customCode] ?? customMessage)) || otherwise;
  return { key: 'refused', args: reason ? { reason } : undefined } as const;
}
