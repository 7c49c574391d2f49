/** Which cheques an alert is about: every one, the next 15 days', or one by its number. */
import { KT } from '#legacy/record/record';
import { clearText } from '#legacy/runtime/fields/field';
import { commonValidatorRemove } from '#legacy/runtime/fields/validation';
import { enableDisableContinueBtn } from '#legacy/runtime/steps/steps';
import { elementWithId } from '#legacy/toolkit/elements';
import type { Direction } from '#legacy/toolkit/transitions';
import type { Alert } from './alert';
import render from './cheques.hbs';
import { showStep } from './flow';

const step = 'kettro-psncheckcleared';

function controls() {
  const [all, fifteenDays, number] = ['allCheckBox', 'fifteenDayTick', 'checkNumInput'].map((id) =>
    elementWithId(id, HTMLInputElement),
  );
  return all && fifteenDays && number && { all, fifteenDays, number };
}

export function showCheques({ allChqInd, day15Ind, chqNum }: Alert, direction?: Direction): void {
  const minlength = KT.getPushAlertRules()?.pushRules?.checkNumMinLength;
  const digits = { inputmode: 'numeric', pattern: '[0-9]+', autocomplete: 'off', maxlength: 12 };
  const input = { ...digits, ...(minlength && { minlength }), value: chqNum };
  showStep(step, render({ allChqInd, day15Ind, input }), direction);
  checkSelected();
}

/** Whoever wants to be told of every cheque can't pick some of them, too. */
export function checkSelected(): void {
  const { all, fifteenDays, number } = controls() ?? {};
  if (!all || !fifteenDays || !number) return;
  number.disabled = fifteenDays.disabled = all.checked;
  all.disabled = fifteenDays.checked || number.value !== '';
  // A number that has been begun has to be whole, whatever is ticked besides.
  number.required = number.value !== '' || (!all.checked && !fifteenDays.checked);
  if (!number.required) commonValidatorRemove(number.id);
  enableDisableContinueBtn(step, 'psn-submitCSelection');
}

export function takeCheques(alert: Alert): void {
  const { all, fifteenDays, number } = controls() ?? {};
  alert.allChqInd = all?.checked ? 'Y' : '';
  alert.day15Ind = fifteenDays?.checked ? 'Y' : '';
  alert.chqNum = number ? clearText(number) : '';
}
