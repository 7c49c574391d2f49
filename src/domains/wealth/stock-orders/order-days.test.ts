import { expect, it } from 'vitest';
import { isPossible, lastDays, readPastDay } from './order-days';

const now = '2026-03-05';

it.each([
  ['05/03/2026', now],
  ['04 / 03 / 2026', '2026-03-04'],
  ['06/03/2026', undefined],
  ['05/03/2024', '2024-03-05'],
  ['04/03/2024', undefined],
  ['05/13/2025', undefined],
  ['31/04/2025', undefined],
  ['5/3/2025', undefined],
  ['', undefined],
])('reads "%s" as %s', (typed, day) => expect(readPastDay(typed, now)).toBe(day));

it('looks back by days, over the ends of months', () => {
  expect(lastDays(30, now)).toEqual({ from: '2026-02-03', to: now });
});

it.each([
  ['2026-01-01', '2026-04-01', true],
  ['2026-01-01', '2026-04-02', false],
  ['2026-01-01', '2026-01-01', false],
  ['2026-01-02', '2026-01-01', false],
  ['', '2026-01-01', false],
])('says whether orders from %s to %s can be had', (from, to, can) =>
  expect(isPossible({ from, to })).toBe(can),
);
