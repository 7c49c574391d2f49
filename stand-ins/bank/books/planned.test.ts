// @vitest-environment node
import { expect, it } from 'vitest';
import { nextOf } from './planned';

it('comes back to its day after a shorter month, and ends after so many times', () => {
  const dates = ['2026-01-31'];
  for (
    let next = nextOf({ repeats: 'monthly', times: 4 }, '2026-01-31');
    next;
    next = nextOf(next, next.date)
  )
    dates.push(next.date);
  expect(dates).toEqual(['2026-01-31', '2026-02-28', '2026-03-31', '2026-04-30']);
});
