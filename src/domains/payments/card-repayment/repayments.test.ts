import { expect, it } from 'vitest';
import { planText, readPercentage } from './repayments';

it.each([
  ['25', '25'],
  [' 07 % ', '7'],
  ['100', '100'],
  ['0', undefined],
  ['101', undefined],
  ['12.5', undefined],
  ['', undefined],
])('reads the percentage "%s" as %s', (typed, read) => {
  expect(readPercentage(typed)).toBe(read);
});

it('puts the percentage into the name of the plan', () => {
  expect(planText('{A part} of it', '07')).toBe('7% of it');
  expect(planText('{A part} of it')).toBe('A part of it');
});
