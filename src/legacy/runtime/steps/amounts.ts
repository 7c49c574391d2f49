/** Fields for amounts. Each shows the market's notation and stands for the bank's, which is what its form sends. */
import Big from 'big.js';
import { type BankAmount, type Decimal, readDecimal, readTyped, type Written } from '#base/money';
import { KT } from '../../record/record';
import { bind } from '../../toolkit/elements';
import {
  amountFieldValidationFocus,
  formatAmount,
  keepCaretLast,
  validateAmountInput,
  writtenAmount,
} from '../fields/amounts';
import { clearText, cover, fieldWithId, textIn, type TextField } from '../fields/field';
import { commonValidatorRemove } from '../fields/validation';

const fields = 'input[data-amount]';

function stand(field: TextField): void {
  cover(field, readTyped(field.value, KT.getMoneyFormat()) ?? field.value, field.value);
}

const keep = (change: (field: TextField, event: Event) => void) => (element: HTMLElement, event: Event) => {
  const field = element as HTMLInputElement;
  change(field, event);
  stand(field);
};

bind(document, {
  [`keydown ${fields}`]: (field) => keepCaretLast(field as HTMLInputElement),
  // The limits are told at the field: digits that vanish would make another amount.
  [`input ${fields}`]: keep((field, event) => validateAmountInput(event, field)),
  [`focusin ${fields}`]: keep(amountFieldValidationFocus),
  [`focusout ${fields}`]: keep(formatAmount),
});

/** What the customer has entered. Nothing while it is no amount. */
export function amountIn(fieldId: string): Decimal | undefined {
  const field = fieldWithId(fieldId);
  return field && readDecimal(clearText(field));
}

/** What a field stands for, but an amount as the market writes it: payments take it so. */
export function writtenIn(fieldId: string): Written | string {
  const amount = fieldWithId(fieldId)?.matches(fields) ? amountIn(fieldId) : undefined;
  return amount ? writtenAmount(amount) : textIn(fieldId);
}

/** Writes an amount of the bank's into the field, in place of whatever was wrong there. */
export function fillAmount(fieldId: string, told: BankAmount): void {
  const field = fieldWithId(fieldId);
  const amount = readDecimal(told);
  if (!field || !amount) return;
  commonValidatorRemove(fieldId);
  field.value = new Big(amount).toFixed().replace('.', KT.getMoneyFormat().decimal);
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
  formatAmount(field);
  stand(field);
}
