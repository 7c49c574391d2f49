/*
 * Types amounts into a field, leaves it and enters it again, under the rules of different markets
 * and banks. It also checks how a bank's amount is written and which signs pages are told. Each
 * case loads its own record first, since the functions read their rules from it when they are
 * called.
 */
import { expect, it } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import {
  amountFieldValidationFocus,
  amountFieldValidationOnBlur,
  validateAmountInput,
  writtenAmount,
} from './amounts';

const indonesia = { currentBusinessId: 'IDJQW' };
const ruled = (ThousandsSeparator: string, DecimalCharacter: string) => ({
  amountFieldValidation: { ThousandsSeparator, DecimalCharacter },
});
const whole = { amountFieldValidation: { DisplayDecimalCount: '0' } };
const cashMachine = { isAtmAmountTypeReq: 'true' };

// In `keys`, single characters are typed one by one, and a longer text comes at once, as a paste
// does. `kept` is what stands there after the last key, `left` what the blur makes of it.
it.each([
  { keys: [...'12a.345.6'], kept: '12.34', left: '12.34' },
  { keys: [...'1234567.5'], kept: '1234567.5', left: '1,234,567.50' },
  { keys: [...'12,50'], kept: '12.50', left: '12.50' },
  { keys: [...'1234.5'], rules: indonesia, kept: '1234,5', left: '1.234,50' },
  { keys: [...'1234.5'], rules: { ...indonesia, ...ruled("'", '.') }, kept: '1234.5', left: "1'234.50" },
  { keys: [...'1234.5'], rules: { ...indonesia, ...ruled('', '.') }, kept: '1234.5', left: '1,234.50' },
  { keys: [...'12.50'], rules: whole, kept: '12.', left: '12' },
  { keys: [...'25001'], largest: '2500', kept: '2500', left: '2,500.00' },
  { keys: [...'123456'], rules: cashMachine, kept: '1234.56', left: '1234.56' },
  { keys: ['12,5'], rules: cashMachine, kept: '12.50', left: '12.50' },
  { keys: ['1.234,50'], kept: '1234.50', left: '1,234.50' },
  { keys: ['12.345'], kept: '', left: '' },
])('keeps an amount of $keys', ({ keys, rules, largest, kept, left }) => {
  loadRecord({ currentBusinessId: 'HKJQW', ...rules });
  document.body.innerHTML = '<input id="amount" />';
  const field = document.querySelector<HTMLInputElement>('#amount')!;
  for (const data of keys) {
    field.value += data;
    validateAmountInput(new InputEvent('input', { data }), '#amount', '', largest);
    // The keyup finds the text already tidied and must not change it: at the cash machine, "0.12"
    // gives the digits 12, and so "0.12" again.
    validateAmountInput(new KeyboardEvent('keyup'), '#amount', '', largest);
  }
  expect(field.value).toBe(kept);
  amountFieldValidationOnBlur(new Event('blur'), field);
  expect(field.value).toBe(left);
  amountFieldValidationFocus(field);
  // With the focus back, the thousands separators are gone, so a point and a comma no longer stand
  // together.
  expect(field.value).not.toMatch(/\..*,|,.*\./);
});

// The larger count of decimals wins: "10.125" has three against the market's two, and "12.50"
// needs one where the rule says none.
it.each([
  ['1234.5', {}, '1,234.50'],
  ['10.125', {}, '10.125'],
  ['12.50', whole, '12.5'],
  ['12.00', whole, '12'],
])('writes %s without rounding it, by %j', (amount, rules, written) => {
  loadRecord({ currentBusinessId: 'HKJQW', ...rules });
  expect(writtenAmount(amount)).toBe(written);
});

it("tells pages the bank's signs, and the market's where the rule has none", () => {
  loadRecord({ ...indonesia, amountFieldValidation: { ThousandsSeparator: ' ', Max: '15' } });
  expect(KT.getAmountFieldValidation()).toEqual({
    DecimalCharacter: ',',
    ThousandsSeparator: ' ',
    Max: '15',
  });
});
