/*
 * Checks masking as a cycle: the text is hidden, kept in the companion and with the field, shown
 * again for editing and read clear from the form. The markup and the record are set anew before
 * each test. `maskInput` is tested apart, as it works on plain text without a field.
 */
import { beforeEach, expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import { readFields } from '../../toolkit/elements';
import { mask, maskCreditCardNo, maskInput, unMask } from './masks';

const element = (id: string) => document.querySelector<HTMLInputElement>(`#${id}`)!;

beforeEach(() => {
  loadRecord({ globalMasking: { maskingChar: '*', isRequired: true } });
  document.body.innerHTML = `
    <form><input id="CARDNO" name="CARDNO" /></form>
    <input type="hidden" id="unMaskedCardNo" />`;
});

// `12345` has one character more than the four left clear, hence one asterisk; `1234` has none to
// spare and stays.
it.each([
  ['4000123412341234', '************1234'],
  ['12345', '*2345'],
  ['1234', '1234'],
])('hides all of a card number but its end: %s', (clear, shown) => {
  const field = element('CARDNO');
  field.value = clear;
  field.addEventListener('blur', (event) => maskCreditCardNo(event));
  field.dispatchEvent(new Event('blur'));
  // The second blur must not take the asterisks for a card number and write them to the companion.
  field.dispatchEvent(new Event('blur'));
  expect(field.value).toBe(shown);
  expect(element('unMaskedCardNo').value).toBe(clear);
  expect(readFields(document.forms[0]!)).toEqual([{ name: 'CARDNO', value: clear }]);
});

it('shows the clear text again for whoever edits it, and sends what he makes of it', () => {
  const field = element('CARDNO');
  field.value = '1225';
  mask('CARDNO', 'unMaskedCardNo', 'CARD_EXPIRATION_DATE');
  expect(field.value).toBe('****');
  unMask('CARDNO', 'unMaskedCardNo', 'CARD_EXPIRATION_DATE');
  expect(field.value).toBe('1225');
  field.value = '1226';
  expect(readFields(document.forms[0]!)).toEqual([{ name: 'CARDNO', value: '1226' }]);

  element('unMaskedCardNo').value = '****';
  unMask('CARDNO', 'unMaskedCardNo');
  expect(field.value).toBe('1226');

  // No companion here: the clear text stays in the field's `data-unmask`, where `unMask` without
  // an id finds it.
  mask('CARDNO', '');
  unMask('CARDNO');
  expect(field.value).toBe('1226');
});

it('hides nothing where the market shows all', () => {
  loadRecord({ globalMasking: { maskingChar: '*', isRequired: false } });
  element('CARDNO').value = '1225';
  mask('CARDNO', 'unMaskedCardNo');
  expect([element('CARDNO').value, element('unMaskedCardNo').value]).toEqual(['1225', '1225']);
});

// Six characters count as short and keep 1 + 1; ten keep 2 + 2. Two are no more than 1 + 1, so
// nothing is hidden and the result is empty.
it.each([
  ['quenlo', 'q••••o'],
  ['quenlouser', 'qu••••••er'],
  ['qo', ''],
])('hides the middle of a user id: %s', (id, hidden) => {
  expect(maskInput(id, '•', 6, 3, 1, 2, 1, 2)).toBe(hidden);
});
