/*
 * Checks PushNotificationService with two ends replaced: `step` answers in place of the bank, and
 * `challenge` stands for the one-time code, so that a test decides when and how the customer gets
 * through it. Changes run as plans sent by a Submission, while getStatus and analyzeResponse are
 * asked directly. The replies come from `of`, synchronously, so results can be compared right
 * after the call.
 */
import { TestBed } from '@angular/core/testing';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { AppController } from '#core/calls/app-controller';
import { StepUp } from '#core/step-up/step-up';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { type AlertGroup, PushNotificationService } from './push-notification-service';

const step = vi.fn();
let challenge: Subject<boolean>;
let push: PushNotificationService;

beforeEach(() => {
  // A completed Subject emits nothing more, so each test needs its own.
  challenge = new Subject();
  // The mock is shared by all tests here. The reset drops earlier calls, which would spoil the
  // count of 0 below, and replies that single tests have put in.
  step.mockReset().mockReturnValue(of({ status: 'success', errorCode: '0000', pnStatus: 'PN_ENABLED' }));
  TestBed.configureTestingModule({
    providers: [
      { provide: AppController, useValue: { step } },
      { provide: StepUp, useValue: { begin: () => challenge } },
    ],
  });
  push = TestBed.inject(PushNotificationService);
});

it.each([
  ['has entered the code', true, 1],
  ['has left', false, 0],
])('enrols the phone only when the customer %s', (_, isPassed, calls) => {
  // setupOTP reads the token when it is called, so it has to be stored first; otherwise an empty
  // text would be sent.
  TestBed.inject(AppStore).addCustStore('PN.DeviceToken', 'token');
  const end = vi.fn();
  new Submission(new Scope()).send(push.setupOTP('onBoardFlow')).subscribe({ complete: end });
  // Sending the plan only starts the challenge. The bank hears of the phone after it has emitted
  // true.
  expect(step).not.toHaveBeenCalled();
  challenge.next(isPassed);
  challenge.complete();
  // Leaving completes the stream as well, so a caller that waits for the end isn't left hanging.
  expect(end).toHaveBeenCalledOnce();
  expect(step).toHaveBeenCalledTimes(calls);
  if (isPassed)
    expect(step).toHaveBeenCalledWith('setuppushnotification/enableNotification', '', {
      flow: 'onBoardFlow',
      deviceToken: 'token',
      deviceType: 'iOS',
    });
});

// The marks stand in the order of `keys` below. Both replies have the status "success" and
// PN_ENABLED, so the error code alone makes the difference: with 0001 the plan's `afterwards`
// doesn't run, and noteEnrolled writes nothing.
it.each([
  { errorCode: '0000', kind: 'done', marks: [true, true, 'true'] },
  { errorCode: '0001', kind: 'refused', marks: [undefined, undefined, undefined] },
])('notes the enrolment only with the code 0000: $errorCode', ({ errorCode, kind, marks }) => {
  step.mockReturnValue(of({ status: 'success', errorCode, pnStatus: 'PN_ENABLED' }));
  const outcomes: string[] = [];
  new Submission(new Scope())
    .send(push.enableNotification())
    .subscribe((outcome) => outcomes.push(outcome.kind));
  challenge.next(true);
  expect(outcomes).toEqual([kind]);
  const store = TestBed.inject(AppStore);
  const keys = ['IsDeviceAvailableForPSN', 'IsAllowInboxMessageDisplay', 'PN.isPSNEnrolled'] as const;
  expect(keys.map((key) => store.getCustStore(key))).toEqual(marks);
});

it('continues the flow that the settings opened with', () => {
  // Only fekName is taken from this reply; the key itself is the argument of disableNotification.
  // Without the reply the field's name would fall back to "fek".
  push.manageAlertResponse = { status: 'success', fek: 'k', fekName: 'key' };
  step.mockReturnValue(of({ status: 'success', errorCode: '0000', pnStatus: 'PN_DISABLED' }));
  // This plan has no step-up, so the call goes out at once, without `challenge` and without a
  // subscriber.
  new Submission(new Scope()).send(push.disableNotification('k'));
  expect(step).toHaveBeenCalledWith(
    'setuppushnotification/disableNotification',
    '',
    {},
    { fek: 'k', fekName: 'key' },
  );
});

const alertsOf = (isSubscribed: boolean): AlertGroup => ({
  alertGroup: 'BK',
  alertInfo: [{ id: '1', name: '', description: '', isSubscribed, isAmountApplicable: false }],
});

// A refusal comes before everything else: PN_ENABLED with the code 0001 or the status "error" is
// still an error. Next counts pnStatus as it stands, and only without it the alerts. As no
// PN.isPSNEnrolled is stored here, one subscribed alert means enabled and none means disabled.
// With neither pnStatus nor alerts there is nothing to judge by.
it.each([
  [{ status: 'success', errorCode: '0000', pnStatus: 'PN_DISABLED' }, 'PN_DISABLED'],
  [{ status: 'success', errorCode: '0001', pnStatus: 'PN_ENABLED' }, 'ERR_WENT_WRONG'],
  [{ status: 'error', errorCode: '0000', pnStatus: 'PN_ENABLED' }, 'ERR_WENT_WRONG'],
  [{ status: 'success', errorCode: '0000' }, 'ERR_WENT_WRONG'],
  [{ status: 'success', errorCode: '0000', alerts: [alertsOf(true)] }, 'PN_ENABLED'],
  [{ status: 'success', errorCode: '0000', alerts: [alertsOf(false)] }, 'PN_DISABLED'],
  [null, 'ERR_WENT_WRONG'],
] as const)('reads %j as %s', (reply, status) => {
  expect(push.analyzeResponse(reply)).toBe(status);
});

// Place 0 becomes BK and place 1 becomes CC.
it('knows the alerts on accounts and on cards by their places, where the bank names neither', () => {
  const alerts = [{ alertInfo: [{ id: '1' }] }, { alertInfo: [{ id: '2' }] }];
  step.mockReturnValue(of({ status: 'success', errorCode: '0000', alerts }));
  const groups: unknown[] = [];
  push.getStatus().subscribe((reply) => groups.push(reply?.alerts?.map(({ alertGroup }) => alertGroup)));
  expect(groups).toEqual([['BK', 'CC']]);
});

// An explicit isAmountApplicable decides, so "NO" wins over the amount 5.00 in the second row. The
// third row lacks it, and there the readable amount makes it true.
it.each([
  { told: { isSubscribed: 'Y', isAmountApplicable: 'true' }, read: [true, true] },
  { told: { isSubscribed: 'N', isAmountApplicable: 'NO', defaultAmount: '5.00' }, read: [false, false] },
  { told: { isSubscribed: true, defaultAmount: '5.00' }, read: [true, true] },
])('reads an alert with $told', ({ told, read }) => {
  const alerts = [{ alertInfo: [{ id: '1', ...told }] }];
  step.mockReturnValue(of({ status: 'success', errorCode: '0000', alerts }));
  const found: unknown[] = [];
  push.getStatus().subscribe((reply) => {
    const alert = reply?.alerts?.[0]?.alertInfo[0];
    found.push(alert?.isSubscribed, alert?.isAmountApplicable);
  });
  expect(found).toEqual(read);
});
