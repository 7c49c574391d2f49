import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals } from './device';
import { globals as utilities } from './utilities';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

it('hands on the attributes of the device in their order, with gaps where the phone has none', () => {
  const setDeviceAttributes = vi.fn();
  Object.assign(globalThis, { setDeviceAttributes });
  globals.getDeviceAttributes();
  asked[0]?.success?.({ deviceIpAddress: '::1', simId: 'sim', blacboxId: 'box' });
  expect(setDeviceAttributes.mock.calls).toEqual([
    ['box', undefined, undefined, undefined, 'sim', undefined, '::1'],
  ]);
});

it('labels the two buttons of the session warning as the caller means them', () => {
  globals.nativeSessionTimeout('Session', 'Go on?', 'No', 'Yes', 60);
  expect(asked[0]?.args).toEqual([
    {
      popupTitle: 'Session',
      popupMessage: 'Go on?',
      popupCancelMessage: 'No',
      popupOkMessage: 'Yes',
      popupTimeout: 60,
    },
  ]);
});

it('forgets remembered users and nothing else', () => {
  for (const key of ['userIdListArray', 'UIDstatusArray', 'opinionLabUserDetail', 'USER_LOCALE'])
    localStorage.setItem(key, 'x');
  utilities.removeStorageValue();
  expect(Object.keys(localStorage).sort()).toEqual(['USER_LOCALE', 'opinionLabUserDetail']);
});
