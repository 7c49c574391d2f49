/*
 * Checks that setting a survey date replaces the stored records of all users, and that an empty
 * user id leaves an empty record.
 */
import { expect, it } from 'vitest';
import { feedback } from './feedback';

it.each([
  {
    userId: 'u1',
    record: { u1: [{ date: '1970-01-02T00:00:00.000Z', feedbackFlag: 'true', feedbackCountFlag: 'false' }] },
  },
  { userId: '', record: {} },
])('keeps the day of the last survey for "$userId" alone', ({ userId, record }) => {
  localStorage.setItem('opinionLabUserDetail', '{"u2":[]}');
  // Day 1 is one day after the first of January 1970, hence the second.
  feedback.setOpinionLabDateInLocalStorage(userId, 1);
  expect(JSON.parse(localStorage.getItem('opinionLabUserDetail') ?? '')).toEqual(record);
});
