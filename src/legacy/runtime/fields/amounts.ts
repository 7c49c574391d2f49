import Big from 'big.js';
import { type AmountEntry, keyOf, typeAmount } from '#base/amount-entry';
import { type BankAmount, currencyDecimals, readTyped, showAmount } from '#base/money';
import { KT } from '../../record/record';
import { rewriteEntered, type TextField } from './field';

const decimals = () =>
  Number(KT.getAmountFieldValidation().DisplayDecimalCount ?? currencyDecimals(KT.getMoneyFormat().currency));

/** As the market writes it, such as "0,00". */
export const zeroAmount = (): string => showAmount(0, KT.getMoneyFormat(), decimals());

/** Prices of shares have more than money, and quantities none: such a field says how many in `data-decimals`. */
const decimalsIn = ({ dataset }: TextField) => Number(dataset['decimals'] ?? decimals());

/** Amounts are typed without separators, and show with them. */
const entry = (field: TextField): AmountEntry => ({
  thousands: '',
  decimal: KT.getMoneyFormat().decimal,
  decimals: decimalsIn(field),
});

/** An amount of the bank's with its currency, by default the market's. They stay together: "RUB 1 234,50". */
export const showMoney = (amount: BankAmount, currency = KT.getMoneyFormat().currency): string =>
  `${currency}\u00a0${showAmount(amount, KT.getMoneyFormat(), currencyDecimals(currency))}`;

/** What is no amount stays as it is. */
function regroup(text: string, thousands: string, places?: number): string {
  const amount = readTyped(text, KT.getMoneyFormat());
  return amount ? showAmount(amount, { ...KT.getMoneyFormat(), thousands }, places) : text;
}

/** Digits come in from the right, as at a cash machine: typing "123" makes 1.23. */
const isCashMachine = () => KT.getIsAtmAmountTypeReq() === 'true' && !KT.getIsWindowsPhone();

/** Wherever the customer has tapped, the next key changes the end. */
export function keepCaretLast(field: TextField): void {
  const { value, selectionStart, selectionEnd } = field;
  if (isCashMachine() && selectionStart === selectionEnd) field.setSelectionRange(value.length, value.length);
}

function shiftDigits(field: TextField): string {
  const digits = field.value.replace(/\D/g, '').replace(/^0+/, '');
  const places = decimalsIn(field);
  return digits && showAmount(new Big(`${digits}e-${places}`), entry(field), places);
}

/** What each field goes back to when a key or a paste is refused. */
const accepted = new WeakMap<TextField, string>();

function accept(field: TextField, text: string): void {
  // Writing moves the caret.
  if (text !== field.value) field.value = text;
  accepted.set(field, text);
}

/** Keeps a field to an amount while it is typed. */
export function keepAmount(field: TextField, event: Event): void {
  const before = accepted.get(field) ?? '';
  const isPaste = event instanceof InputEvent && keyOf(event) === undefined;
  const isShifted = isCashMachine() && !isPaste;
  if (!isShifted) typeAmount(field, event, before, entry(field));
  const amount = isShifted ? shiftDigits(field) : field.value;
  // The next key shifts whatever stands there.
  accept(field, isCashMachine() ? regroup(amount, '', decimalsIn(field)) : amount);
}

/** Takes the separators out, for who is about to type. */
export const openAmount = (field: TextField): void =>
  rewriteEntered(field, () => accept(field, regroup(field.value, '')));

/** Shows a typed amount as the market writes it. */
export function formatAmount(field: TextField): void {
  // A price keeps the decimals that were typed.
  const places = field.dataset['decimals'] ? undefined : decimals();
  if (!isCashMachine()) accept(field, regroup(field.value, KT.getMoneyFormat().thousands, places));
}
