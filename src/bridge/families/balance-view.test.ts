/*
 * Drives the balance-view globals against a recorded phone and checks what reaches the page's
 * receivers. Each test starts with a fresh list of requests, calls a global, then answers by hand
 * through the success callback of one entry. The index in the list follows the order of the calls,
 * so swapping two calls swaps their answers.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals } from './balance-view';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

it('unpacks what the phone keeps in the order that the page expects', () => {
  const setPushTindrelParams = vi.fn();
  vi.stubGlobal('setPushTindrelParams', setPushTindrelParams);
  globals.getPushTindrelParams();
  // The keys stand in another order than the expected arguments, so passing on the object's values
  // as they come would fail.
  asked[0]?.success?.({
    tdEnrolled: 'true',
    tdUserId: 'demo',
    time: '5',
    deviceId: 'd-1',
    networkIdentifier: 'home',
    td: 'token',
    A: 'a',
    id: '7',
    type: 'offer',
  });
  expect(setPushTindrelParams.mock.calls).toEqual([
    ['offer', '7', 'a', 'token', 'home', 'd-1', '5', 'demo', 'true', ''],
  ]);
});

it('tells those who asked when the device started', () => {
  const setTouchIDDeviceStartTime = vi.fn();
  const setTindrelDeviceStartTime = vi.fn();
  vi.stubGlobal('KT', { touchID: { setTouchIDDeviceStartTime }, tindrel: { setTindrelDeviceStartTime } });
  globals.getTindrelDeviceStartTime('touchID');
  globals.getTindrelDeviceStartTime();
  asked[0]?.success?.({ startTime: '1' });
  asked[1]?.success?.({ startTime: '2' });
  expect(setTouchIDDeviceStartTime.mock.calls).toEqual([['1']]);
  expect(setTindrelDeviceStartTime.mock.calls).toEqual([['2']]);
});
