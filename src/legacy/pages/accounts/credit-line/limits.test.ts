/*
 * Checks that the amount's limits are found in lists with gaps, and that a length of 5 becomes
 * 99999.
 */
import { expect, it } from 'vitest';
import { setAmtValidation } from './limits';

const [min, max] = [
  { key: 'Min', value: '3' },
  { key: 'Max', value: '5' },
];

it.each([
  ['both, in any order', { validation: [null, max, min] }, ['3', undefined, '99999']],
  [
    'amounts, too',
    { validation: [min, max], values: [{ key: 'MAX', value: '700' }] },
    ['3', undefined, '700'],
  ],
  ['none', {}, [undefined, undefined, undefined]],
])('reads the limits of the amount: %s', (_, rules, expected) => {
  // The DATE rules stand before those of AMOUNT and have a Min too, so taking the first field
  // would fail.
  const fieldType = [null, { fieldKey: 'DATE', validation: [min] }, { fieldKey: 'AMOUNT', ...rules }];
  const limits = setAmtValidation({ fieldType });
  expect([limits.minlength, limits['data-min'], limits['data-max']]).toEqual(expected);
});
