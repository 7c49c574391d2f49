/*
 * Checks that an offer counts on both of its end days and on neither day just outside them.
 */
import { expect, it } from 'vitest';
import { offersOn } from './offers';

it('shows an offer from its first day to its last', () => {
  const offers = [{ Txt_startDate: '2026-12-02', Txt_endDate: '2026-12-04' }];
  const days = ['2026-12-01', '2026-12-02', '2026-12-04', '2026-12-05'];
  expect(days.map((day) => offersOn(day, offers).length)).toEqual([0, 1, 1, 0]);
});
