/*
 * Runs _setUserDetails against browser storage and checks that it changes one user's entry and
 * leaves the others alone.
 */
import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { _setUserDetails } from './record';

it('notes a visit to the survey beside those of other users, and keeps what it is not told anew', async () => {
  loadRecord({ isThin: 'true' });
  const other = [{ date: '2026-01-02T00:00:00.000Z', feedbackFlag: 'true', feedbackCountFlag: 'false' }];
  localStorage.setItem('opinionLabUserDetail', JSON.stringify({ other, robin: other }));
  await _setUserDetails('robin', '', 'true');
  // Without a user id nothing is written, though the flags and the stamp are given.
  await _setUserDetails('', 'true', 'true', true);
  expect(JSON.parse(localStorage.getItem('opinionLabUserDetail') ?? '')).toEqual({
    other,
    robin: [{ ...other[0], feedbackCountFlag: 'true' }],
  });
});
