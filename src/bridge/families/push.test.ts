import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, latestPush } from './push';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

const names = () => asked.map(({ name }) => name);

it('offers the push services, registers without waiting, and reports a failure without an id', () => {
  const setDeviceDetails = vi.fn();
  vi.stubGlobal('setDeviceDetails', setDeviceDetails);
  globals.registerPush(null);
  expect(asked).toMatchObject([
    { name: 'NotificationPlugin.playServices', args: [{ title: 'Push Notification', noButton: 'No' }] },
    { name: 'NotificationPlugin.registerNotification', args: [{ ecb: 'onNotificationGCM' }] },
  ]);
  asked[1]?.success?.('id-1');
  asked[1]?.error?.('refused');
  expect(setDeviceDetails.mock.calls).toEqual([['id-1'], []]);
});

describe('a push event', () => {
  it.each([
    { event: 'registered', payload: {} },
    { event: 'error', payload: {} },
  ])('"$event" changes nothing', (event) => {
    globals.onNotificationGCM(event);
    expect(asked).toEqual([]);
  });

  it.each([
    { given: {}, shown: { actID: '0', url: '' } },
    { given: { actID: null, url: null }, shown: { actID: '0', url: '' } },
    { given: { actID: 0, url: '/offers' }, shown: { actID: 0, url: '/offers' } },
  ])('shows a message with $given as $shown', ({ given, shown }) => {
    const payload = { message: 'Hello', alertid: '7', ...given };
    globals.onNotificationGCM({ event: 'message', payload });
    expect(payload).toMatchObject(shown);
    expect(asked.at(-1)).toMatchObject({
      name: 'NotificationPlugin.showAlertNotification',
      args: [{ mess: 'Hello', notificationid: '7', ...shown }],
    });
  });

  it('brings the page news of the balances and the network, even without a message to show', () => {
    globals.onNotificationGCM({ event: 'message' });
    expect(names()).toEqual(['Tindrel.getDB', 'Tindrel.getTindrelNetworkDetails']);
    asked[0]?.success?.({ td: 'token' });
    asked[1]?.success?.({ networkId: 'home', deviceId: 'd-1', deviceStartTime: '5' });
    const news = { tdToken: 'token', networkidentifier: 'home', deviceid: 'd-1', devicestarttime: '5' };
    expect(Object.keys(latestPush)).toEqual(Object.keys(news));
    expect(globalThis).toMatchObject(news);
  });
});

it('asks for the inbox anew before the page hears that a message is gone', () => {
  const setPushMessagesDeleteStatus = vi.fn(() =>
    expect(names().at(-1)).toBe('NotificationPlugin.getPushMessages'),
  );
  vi.stubGlobal('setPushMessagesDeleteStatus', setPushMessagesDeleteStatus);
  globals.deletePushMessages(7);
  asked[0]?.success?.('success');
  expect(setPushMessagesDeleteStatus.mock.calls).toEqual([['success']]);
});
