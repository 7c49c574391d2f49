/** How much, and whether the sender's phone number goes with it. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import { clearField, fieldWithId } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { amountIn } from '#legacy/runtime/steps/amounts';
import { cover, enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { bind } from '#legacy/toolkit/elements';
import type { Target } from '../road';
import { draft, ids, setUpStep } from './draft';

const mostWithoutPhone = 100;

/** Whoever gets more than a little by e-mail can call the sender. The kind of target decides: an address may hold any signs. */
export const isPhoneNeeded = (target?: Target, amount?: Decimal): boolean =>
  target?.type === 'email' && amount !== undefined && new Big(amount).gt(mostWithoutPhone);

export function checkPhoneRequired(): void {
  const tile = document.getElementById('sender-phone-no');
  const isNeeded = isPhoneNeeded(draft().target, amountIn(ids.amount));
  if (tile && tile.hidden === isNeeded) {
    tile.hidden = !isNeeded;
    fillPhone(isNeeded ? (draft().setUp.phone ?? '') : '');
  }
  enableDisableContinueBtn(setUpStep, document.getElementById(setUpStep)?.dataset['continue'] ?? '');
}

export function fillPhone(number: string): void {
  const field = fieldWithId(ids.phone);
  if (!field) return;
  // A problem that nobody sees any more would keep the customer from going on.
  commonValidatorRemove(ids.phone);
  clearField(field);
  field.value = number;
  cover(ids.phone);
}

/** Another account, or somebody else, is another payment: its amount is not to slip in from the one before. */
export function clearAmountField(): void {
  const field = fieldWithId(ids.amount);
  if (!field?.value) return;
  commonValidatorRemove(ids.amount);
  clearField(field);
  checkPhoneRequired();
}

bind(document, { [`input #${ids.amount}`]: checkPhoneRequired });
