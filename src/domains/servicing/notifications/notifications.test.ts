/*
 * Runs the two screens against a started app in which the bank's answers, the phone's inbox and
 * the kind of device are set by hand. The first test follows messages from the phone, or from the
 * bank where the phone fails, into the list on the screen. The second follows a bank status into
 * the store and from there into the sheet that opens.
 */
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import type { PushMessage } from '#bridge/families/push';
import { BridgeService } from '#core/bridge/bridge-service';
import { DeviceService } from '#core/device/device-service';
import { AppStore } from '#core/stores/app-store';
import { show, startApp } from '#core/testing/screen';
import { PnSettingsComponent } from './screens/choose-alerts';
import { PnInboxComponent } from './screens/read-messages';

/**
 * The date is left out, and the code is the text 'null', which hasAlertCode counts as no code. The
 * test of the inbox checks that this word does not show.
 */
const message = (id: number): PushMessage => ({
  id,
  category: 'card',
  alertCode: 'null',
  title: `Number ${id}`,
  message: 'You have paid.',
});
/**
 * The ids keep the order in which they are given, so a test can hand in an unsorted inbox.
 */
const inboxOf = (...ids: number[]) => ({ notificationList: ids.map(message) });
const status = (pnStatus: string) => ({ errorCode: '0000', pnStatus, alerts: [] });

it.each([
  { from: 'an iPhone', device: 'iphone', phone: JSON.stringify(inboxOf(3, 10, 7)), shown: [10, 7, 3] },
  { from: 'another phone', device: 'android', phone: JSON.stringify(inboxOf(3, 10, 7)), shown: [3, 10, 7] },
  {
    from: 'a phone that knows little of them',
    device: 'android',
    phone: JSON.stringify({ notificationList: [{ id: 3, title: null, date: null }] }),
    shown: [3],
  },
  { from: 'the bank, for an unreadable inbox', device: 'android', phone: '{"notif', shown: [1] },
  { from: 'the bank, for a phone without one', device: 'android', phone: undefined, shown: [1] },
] as const)('shows the messages from $from', async ({ device, phone, shown }) => {
  startApp({
    services: {
      'setuppushnotification/fetchPsnInbox': inboxOf(1),
      'setuppushnotification/manageAlerts': status('PN_ENABLED'),
    },
  });
  // Between the first two rows only the device differs, with the same inbox and deviceType, so the
  // sorting must hang on the device.
  vi.spyOn(TestBed.inject(DeviceService), 'getDeviceInfo').mockReturnValue({ device, deviceType: 'iOS' });
  // Both ways of failing lead load() to the bank: text that is no JSON, and a call that ends in an
  // error. The bank's inbox holds only message 1, which tells the sources apart.
  vi.spyOn(TestBed.inject(BridgeService), 'getPSNMessages').mockReturnValue(
    phone === undefined ? throwError(() => 'no inbox') : of(phone),
  );
  const { componentInstance: screen, nativeElement } = await show(PnInboxComponent);
  await vi.waitFor(() => expect(screen.listDatas?.map(({ id }) => id)).toEqual(shown));
  expect((nativeElement as HTMLElement).textContent).not.toContain('null');
  // It is 1 even where three messages are shown, since it is a mark and not a count.
  expect(TestBed.inject(AppStore).getCustStore('PN.InboxCount')).toBe(1);
});

it('asks for a new installation where the phone has had messages and can get no more', async () => {
  const { calls } = startApp({
    services: { 'setuppushnotification/manageAlerts': status('PN_REINSTALL_APP') },
  });
  // One of three conditions of needsNewInstallation; the other two are stored when the bank's
  // status has been taken in.
  TestBed.inject(AppStore).addCustStore('PN.InboxCount', 1);
  const { componentInstance: screen } = await show(PnSettingsComponent);
  await vi.waitFor(() => expect(screen.settings.work).toBeUndefined());
  // Counted after the first question to the bank is settled, so an equal number later proves that
  // the tap itself sent nothing.
  const before = calls.length;
  screen.onPNToggleChange({ value: '', switchState: true });
  expect([screen.sheet, calls.length]).toEqual(['pnNotificationFail', before]);
  screen.close_Unistallfail();
  expect(screen.settings.toggleSwitch).toBe(false);
});
