/*
 * Drives the date picker with bare DOM events and checks what the read-only field, its hidden
 * companion and the blur callback hold afterwards.
 */
import { expect, it, vi } from 'vitest';
import { loadRecord } from '../../testing/record';
import { dateDropDown } from './date-drop-down';

it('hides the date that was chosen, and tells the page of it', () => {
  loadRecord({ uiDateFormat: 'dd/MM/yyyy', globalMasking: { maskingChar: '*', isRequired: true } });
  document.body.innerHTML = `
    <input id="DOB" class="dob" readonly required />
    <input id="unMaskedDOB" type="hidden" />
    <input type="date" data-matchidentifier="dob" data-datetype="birth" />`;
  const picker = document.querySelector<HTMLInputElement>('[type=date]')!;
  const field = document.querySelector<HTMLInputElement>('#DOB')!;
  const blurCB = vi.fn();
  dateDropDown(picker, { blurCB });

  // Nothing is chosen yet. The blur handler lifts `readOnly` for the check, as browsers don't
  // validate read-only inputs; otherwise the empty field would pass in spite of `required`.
  picker.dispatchEvent(new Event('blur'));
  expect(field.className).toContain('field-validation-error');

  picker.value = '1990-03-05';
  // The second blur finds asterisks in the field and must leave the companion alone, or 05/03/1990
  // would be lost.
  for (const name of ['change', 'blur', 'blur']) picker.dispatchEvent(new Event(name));
  expect(field).toMatchObject({ value: '**********', readOnly: true, className: 'dob' });
  expect(document.querySelector<HTMLInputElement>('#unMaskedDOB')?.value).toBe('05/03/1990');
  expect(blurCB).toHaveBeenLastCalledWith(
    expect.objectContaining({ matchObj: field, dateVal: '**********', dateType: 'birth', eventType: 'blur' }),
  );
});
