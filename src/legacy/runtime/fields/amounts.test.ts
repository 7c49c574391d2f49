import { expect, it } from 'vitest';
import { loadRecord } from '../../testing/record';
import { amountFieldValidationFocus, amountFieldValidationOnBlur, validateAmountInput } from './amounts';

const amountFieldValidation = { DecimalCharacter: '.', ThousandsSeparator: ',', DisplayDecimalCount: '2' };
const european = { ...amountFieldValidation, DecimalCharacter: ',', ThousandsSeparator: '.' };
const whole = { ...amountFieldValidation, DisplayDecimalCount: '0' };
const cashMachine = { isAtmAmountTypeReq: 'true' };

it.each([
  { typed: '12a.345.6', kept: '12.34', left: '12.34' },
  { typed: '1234567.5', kept: '1234567.5', left: '1,234,567.50' },
  { typed: '1234,5', rules: { amountFieldValidation: european }, kept: '1234,5', left: '1.234,50' },
  { typed: '12.', rules: { amountFieldValidation: whole }, kept: '12', left: '12' },
  { typed: '25001', largest: '2500', kept: '2500', left: '2,500.00' },
  { typed: '0.012', rules: cashMachine, kept: '0.12', left: '0.12' },
  { typed: '1.234', rules: cashMachine, kept: '12.34', left: '12.34' },
  { typed: '', kept: '', left: '' },
])('keeps an amount of "$typed"', ({ typed, rules, largest, kept, left }) => {
  loadRecord({ amountFieldValidation, ...rules });
  document.body.innerHTML = '<input id="amount" />';
  const field = document.querySelector<HTMLInputElement>('#amount')!;
  field.value = typed;
  validateAmountInput(new Event('input'), '#amount', '', largest);
  expect(field.value).toBe(kept);
  amountFieldValidationOnBlur(new Event('blur'), field);
  expect(field.value).toBe(left);
  amountFieldValidationFocus(field);
  expect(field.value).not.toMatch(/\..*,|,.*\./);
});
