import Big from 'big.js';
import { type AmountEntry, keyOf, typeAmount } from '#base/amount-entry';
import {
  type BankAmount,
  currencyDecimals,
  type Decimal,
  decimalsOf,
  readDecimal,
  readTyped,
  showAmount,
  showWithCurrency,
  type Written,
} from '#base/money';
import { KT } from '../../record/record';
import { fieldOf, rewriteEntered, type TextField } from './field';
import { commonValidator } from './validation';

const decimals = () =>
  Number(KT.getAmountFieldValidation().DisplayDecimalCount ?? currencyDecimals(KT.getMoneyFormat().currency));

/** As the market writes it, such as "0,00". */
export const zeroAmount = (): string => showAmount(0, KT.getMoneyFormat(), decimals());

/** Quantities have none, and prices of shares "any" number: such a field says how many in `data-decimals`. */
const decimalsIn = ({ dataset }: TextField) =>
  dataset['decimals'] === 'any' ? Infinity : Number(dataset['decimals'] ?? decimals());

/** Amounts are typed without separators, and show with them. */
const entry = (field: TextField): AmountEntry => ({
  ...KT.getMoneyFormat(),
  decimals: decimalsIn(field),
  isGrouped: false,
});

/**
 * As it stands in a field, without its currency: some flows take it so, and not in the bank's notation. Nothing is rounded
 * off: the amount may be in a currency that has more decimals than the market shows.
 */
export function writtenAmount(amount: BankAmount): Written {
  const exact = decimalsOf(new Big(readDecimal(amount) ?? 0).toFixed() as Decimal);
  return showAmount(amount, KT.getMoneyFormat(), Math.max(decimals(), exact));
}

/** An amount of the bank's with its currency, by default the market's: "RUB 1 234,50". */
export const showMoney = (amount: BankAmount, currency = KT.getMoneyFormat().currency): string =>
  showWithCurrency(currency, amount, KT.getMoneyFormat());

/** What is no amount stays as it is. */
function regroup(text: string, thousands: string, places?: number): string {
  const amount = readTyped(text, KT.getMoneyFormat());
  return amount ? showAmount(amount, { ...KT.getMoneyFormat(), thousands }, places) : text;
}

export const addAmountThousandSep = (text: string): string => regroup(text, KT.getMoneyFormat().thousands);

export const removeAmountThousandSep = (text: string): string => regroup(text, '');

/** Digits come in from the right, as at a cash machine: typing "123" makes 1.23. */
const isCashMachine = (field: TextField) =>
  KT.getIsAtmAmountTypeReq() === 'true' && !KT.getIsWindowsPhone() && Number.isFinite(decimalsIn(field));

/** Wherever the customer has tapped, the next key changes the end. */
export function keepCaretLast(field: TextField): void {
  const { value, selectionStart, selectionEnd } = field;
  if (isCashMachine(field) && selectionStart === selectionEnd)
    field.setSelectionRange(value.length, value.length);
}

function shiftDigits(field: TextField): string {
  const digits = field.value.replace(/\D/g, '').replace(/^0+/, '');
  const places = decimalsIn(field);
  return digits && showAmount(new Big(`${digits}e-${places}`), { ...entry(field), thousands: '' }, places);
}

/** A field or its selector. */
type AmountField = string | TextField;

const find = (field: AmountField | undefined) =>
  typeof field === 'string' ? document.querySelector<TextField>(field) : field;

/** What each field goes back to when a key or a paste is refused. */
const accepted = new WeakMap<TextField, string>();

function accept(field: TextField, text: string): void {
  // Writing moves the caret.
  if (text !== field.value) field.value = text;
  accepted.set(field, text);
}

function keepAmount(event: Event, field: TextField, fits: (text: string) => boolean): void {
  const before = accepted.get(field) ?? '';
  const isPaste = event instanceof InputEvent && keyOf(event) === undefined;
  const isShifted = isCashMachine(field) && !isPaste;
  if (!isShifted) typeAmount(field, event, before, entry(field));
  const amount = isShifted ? shiftDigits(field) : field.value;
  // The next key shifts whatever stands there.
  const text = isCashMachine(field) ? regroup(amount, '', decimalsIn(field)) : amount;
  accept(field, fits(text) ? text : before);
}

/**
 * Keeps an amount field to an amount, and to the largest one that is allowed, while it is typed. The text that some
 * pages hand over is the field's own.
 */
export function validateAmountInput(
  event: Event,
  field: AmountField | undefined = fieldOf(event),
  _text?: string,
  largest?: BankAmount,
): void {
  const [found, limit] = [find(field), readDecimal(largest || undefined)];
  if (found)
    keepAmount(event, found, (text) => !limit || new Big(readTyped(text, entry(found)) ?? 0).lte(limit));
}

/** Keeps an amount field to an amount, and to the longest text that is allowed, while it is typed. */
export function amountFieldValidationKeyUp(
  event: Event,
  field: AmountField | undefined = fieldOf(event),
  _flag?: string,
  maxLength = Infinity,
): void {
  const found = find(field);
  if (found) keepAmount(event, found, (text) => text.length <= maxLength);
}

export function amountFieldValidationFocus(field: AmountField): void {
  const found = find(field);
  if (found) rewriteEntered(found, () => accept(found, removeAmountThousandSep(found.value)));
}

/** Shows a typed amount as the market writes it. */
export function formatAmount(field: TextField): void {
  // A price keeps the decimals that were typed.
  const places = field.dataset['decimals'] ? undefined : decimals();
  if (!isCashMachine(field)) accept(field, regroup(field.value, KT.getMoneyFormat().thousands, places));
}

export function amountFieldValidationOnBlur(
  event: Event,
  field: AmountField | undefined = fieldOf(event),
): void {
  const found = find(field);
  if (!found) return;
  formatAmount(found);
  commonValidator(found.id);
}
