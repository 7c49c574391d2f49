/*
 * Drives Foreground from the browser event to its effect, with the maintenance answer and the kind
 * of customer stubbed. Sign-offs and notification codes land in one list, so an exact match also
 * proves that the other kind of answer did not come.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { AppService } from '#core/app/app-service';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { startApp } from '#core/testing/screen';
import { Foreground } from './foreground';
import { LogOff } from './log-off';

/**
 * The scheduled text is empty, so the header alone carries the words, and the row that empties the
 * header leaves none.
 */
const open = {
  ongoingEnabled: false,
  ongoingMessage: 'Closed',
  scheduledEnabled: false,
  scheduledMessageHdr: 'Sunday',
  scheduledMessageTxt: '',
};
const ongoing = { ...open, ongoingEnabled: true };
const scheduled = { ...open, scheduledEnabled: true };

it.each([
  ['nobody of an open bank', open, false, []],
  ['everybody of ongoing maintenance', ongoing, false, [1013]],
  ['the card customer of ongoing maintenance by the way out', ongoing, true, ['signed off']],
  ['everybody of scheduled maintenance', scheduled, false, [1014]],
  ['no card customer of scheduled maintenance', scheduled, true, []],
  ['nobody of maintenance without words', { ...scheduled, scheduledMessageHdr: '' }, false, []],
])('tells %s', (_, mode, isCardCustomer, expected) => {
  const heard: unknown[] = [];
  startApp();
  const app = TestBed.inject(AppService);
  // isR47CardOnly counts only for a customer who is logged in, hence isLoggedIn is true in every
  // row.
  vi.spyOn(app, 'isR47CardOnly', 'get').mockReturnValue(isCardCustomer);
  vi.spyOn(app, 'getMaintenanceMode').mockReturnValue(of(mode));
  vi.spyOn(TestBed.inject(LoginService), 'isLoggedIn', 'get').mockReturnValue(true);
  vi.spyOn(TestBed.inject(LogOff), 'logoffUser').mockImplementation(() => void heard.push('signed off'));
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));

  TestBed.inject(Foreground).listen();
  // of(mode) answers at once, so the list can be read as soon as dispatchEvent returns.
  document.dispatchEvent(new Event('visibilitychange'));
  expect(heard).toEqual(expected);
});
