/*
 * Checks how a daily limit moves: stepFrom goes to multiples of the step and gives nothing outside
 * the allowed range, and stepOf derives that step from the highest amount.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { type DailyLimit, stepFrom, stepOf } from './daily-limits';

const limit = { kind: 'withdrawal', current: '2000', maxLimit: '4000' } as DailyLimit;

it.each([
  ['2000', 1, '2100'],
  ['2000', -1, '1900'],
  ['1250', 1, '1300'],
  ['1250', -1, '1200'],
  ['3950', 1, '4000'],
  ['4000', 1, undefined],
  ['100', -1, undefined],
  ['9999', -1, undefined],
] as const)('leads from %s by %i to %s', (amount, direction, next) => {
  expect(stepFrom(amount as Decimal, direction, limit, { multiple: 10, step: 100 })).toBe(next);
});

// 150 halves to 75, which gives 1, so the multiple of 10 wins.
it.each([
  ['2000', 100],
  ['10000', 100],
  ['6000000', 100_000],
  ['150', 10],
])('goes up to %s by %i', (maxLimit, step) => {
  expect(stepOf({ ...limit, maxLimit: maxLimit as Decimal }, 10)).toBe(step);
});
