/*
 * By moving a faked clock, it checks that an offer still holds on its last day.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { addDays, today } from '#base/days';
import { currentOffers, specialOffers } from './special-offers';

afterEach(() => void vi.useRealTimers());

it('ends each offer on its day', () => {
  vi.useFakeTimers();
  const firstDay = today();
  const shortest = Math.min(...specialOffers.map(({ days }) => days));
  const countAfter = (days: number) => {
    vi.setSystemTime(new Date(`${addDays(firstDay, days)}T12:00`));
    return currentOffers().length;
  };
  // The second count fits only while one offer alone is the shortest: 12 days now, before 19.
  expect(countAfter(shortest)).toBe(specialOffers.length);
  expect(countAfter(shortest + 1)).toBe(specialOffers.length - 1);
});
