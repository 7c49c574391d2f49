/*
 * Pins down which typed branch codes and mobile numbers are accepted, by filtering sample lists.
 */
import { expect, it } from 'vitest';
import { isBsbCode, isMobileNumber } from './pay-outs';

it('takes a branch code of digits alone, as long as the market has them', () => {
  const lengths = { BSBCodeMinLength: 6, BSBCodeMaxLength: 6 };
  const codes = ['204410', '20441', '2044100', '204-10', ''];
  expect(codes.filter((code) => isBsbCode(code, lengths))).toEqual(['204410']);
  // Without lengths the defaults are 1 and 0, which no length can meet.
  expect(codes.filter((code) => isBsbCode(code))).toEqual([]);
});

it('takes a mobile number with the code of its country, however it is written', () => {
  // The fourth has only four digits, below eight.
  const numbers = ['+65 9155 0148', '+1 (800) 555-0101', '9155 0148', '+65 91', '+65 nine'];
  expect(numbers.filter(isMobileNumber)).toEqual(['+65 9155 0148', '+1 (800) 555-0101']);
});
