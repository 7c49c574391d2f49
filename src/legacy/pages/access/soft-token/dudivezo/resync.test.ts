/*
 * Runs `resyncProcess` on a fake clock with a scripted bank, and counts how often the session
 * timer is reset before and after the wait ends.
 */
import { scriptBank, withoutStepUp } from '#legacy/testing/bank';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { sessionTimer } from '#legacy/runtime/session/timer';
import { road } from '../flow';
import { pageReceivers } from '../phone';
import { resyncProcess } from './resync';

vi.mock('../show', () => ({ pageIds: [], show: () => {} }));
const minute = 60_000;

beforeEach(() => {
  vi.useFakeTimers();
  loadRecord();
  withoutStepUp();
  scriptBank({ page_name: 'resync' }).replies({}, {});
  // Does nothing, so the codes stay outstanding until a row delivers them through `setResyncOtp`.
  vi.stubGlobal('callResync', () => {});
});

afterEach(() => vi.useRealTimers());

// Resets are due after one and two session lengths. The counts need a length between 3 and 6
// minutes: at 5, they fall at 5 and 10, either side of `end()` at 6.
it.each<[string, () => void, number]>([
  ['the phone answers', () => pageReceivers.setResyncOtp('1', '2'), 1],
  ['he has left', () => road.end(), 1],
  ['he still waits', () => {}, 2],
])('gives the customer his time again while he waits; then %s', async (_, end, times) => {
  const reset = vi.spyOn(sessionTimer, 'uiSessionTimerReset').mockReturnValue();
  void resyncProcess();
  await vi.advanceTimersByTimeAsync(6 * minute);
  end();
  await vi.advanceTimersByTimeAsync(6 * minute);
  expect(reset).toHaveBeenCalledTimes(times);
});
