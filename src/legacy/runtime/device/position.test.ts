/*
 * Checks that asking for the position in the phone's app ends in `true`, whether the phone
 * answers, lacks the operation or throws, and even though the callback fails.
 */
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { bridge } from '#bridge/bridge';
import { loadRecord } from '../../testing/record';
import { getCurrLatLng, setGeoLocationService } from './position';

beforeAll(() => loadRecord({ isThin: 'false' }));
afterEach(() => delete bridge.getGeoLocationService);

it.each([
  { phone: 'knows', ask: () => setGeoLocationService('1.3', '103.8'), position: ['1.3', '103.8'] },
  { phone: 'is missing', ask: undefined, position: ['', ''] },
  {
    phone: 'cannot be asked',
    ask: () => {
      throw new Error('no shell');
    },
    position: ['', ''],
  },
])('goes on with or without a position: the phone $phone', async ({ ask, position }) => {
  bridge.getGeoLocationService = ask;
  // It rejects in each row, so the `true` below also shows that a failing callback does not fail
  // the promise.
  const callback = vi.fn().mockRejectedValue(new Error('no map'));
  await expect(getCurrLatLng(callback)).resolves.toBe(true);
  expect(callback.mock.calls).toEqual([position]);
});
