import { formatAmount, groupAmount, type MoneyFormat, parseAmount } from '#base/money';
import { KT } from '../../record/record';
import { fieldOf, type TextField } from './field';
import { commonValidator } from './validation';

/** How the market writes amounts. */
function market(): MoneyFormat & { readonly decimals: number } {
  const rule = KT.getAmountFieldValidation();
  return {
    currency: '',
    symbol: '',
    thousands: rule?.ThousandsSeparator ?? ',',
    decimal: rule?.DecimalCharacter === ',' ? ',' : '.',
    decimals: Number(rule?.DisplayDecimalCount ?? 2),
  };
}

export const addAmountThousandSep = (amount: string): string => groupAmount(amount, market());

export const removeAmountThousandSep = (amount: string): string => amount.replaceAll(market().thousands, '');

/** Digits come in from the right, as at a cash machine: typing "123" makes 1.23. */
const isCashMachine = () => KT.getIsAtmAmountTypeReq() === 'true' && !KT.getIsWindowsPhone();

function keepAmount(typed: string): string {
  const { decimal, decimals } = market();
  const join = (whole: string, fraction: string) => (decimals > 0 ? whole + decimal + fraction : whole);
  const [whole = '', ...rest] = typed.split(decimal).map((part) => part.replace(/\D/g, ''));
  const fraction = rest.join('');
  if (!isCashMachine()) return rest.length > 0 ? join(whole, fraction.slice(0, decimals)) : whole;

  const digits = (whole + fraction).replace(/^0+/, '');
  const padded = digits.padStart(decimals + 1, '0');
  const point = padded.length - decimals;
  return digits && join(padded.slice(0, point), padded.slice(point));
}

/** A field or its selector. */
type AmountField = string | TextField;

const find = (field: AmountField | undefined) =>
  typeof field === 'string' ? document.querySelector<TextField>(field) : field;

function rewrite(field: AmountField | undefined, change: (text: string) => string): void {
  const found = find(field);
  if (!found) return;
  const text = change(found.value);
  // Writing moves the caret.
  if (text !== found.value) found.value = text;
}

/**
 * Keeps an amount field to an amount, and to the largest one that is allowed, while it is typed. The text that some
 * pages hand over is the field's own.
 */
export const validateAmountInput = (
  event: Event,
  field: AmountField | undefined = fieldOf(event),
  _text?: string,
  largest?: number | string | null,
): void =>
  rewrite(field, (typed) => {
    let amount = keepAmount(typed);
    while (parseAmount(amount, market()) > Number(largest || Infinity)) {
      amount = keepAmount(amount.slice(0, -1));
    }
    return amount;
  });

/** The same with a longest text in place of a largest amount. */
export const amountFieldValidationKeyUp = (
  event: Event,
  field: AmountField | undefined = fieldOf(event),
  _flag?: string,
  maxLength?: number,
): void => rewrite(field, (typed) => keepAmount(typed).slice(0, maxLength));

/** Amounts are typed without separators, and show with them. */
export const amountFieldValidationFocus = (field: AmountField): void =>
  rewrite(field, removeAmountThousandSep);

export function amountFieldValidationOnBlur(
  event: Event,
  field: AmountField | undefined = fieldOf(event),
): void {
  const format = market();
  rewrite(field, (amount) => amount && formatAmount(amount, format.decimals, format));
  commonValidator(find(field)?.id ?? '');
}
