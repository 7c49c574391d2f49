/*
 * Drives the face and finger services against a simulated phone and a mocked bank. The services'
 * bank steps go through `bank`, whose reply a test can change midway, while requests to the phone
 * pile up in `phone` until `succeed` or `fail` answers the latest. Face events and notifications
 * land together in `heard`, so their order can be checked too. Since the bank replies at once, a
 * test only has to answer the phone in the order in which it is asked.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { session } from '#base/session';
import type { Asked } from '#bridge/testing/phone';
import { AppController } from '#core/calls/app-controller';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { notifications } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { BiometricAction } from './face-id-event';
import { FaceIdService } from './face-id-service';
import { TidService, touchIdNews } from './tid-service';

/** Answers what the phone was asked last. */
let phone: Asked[];
/**
 * Looks up the last request at the time of the call, so two answers in a row can reach two
 * different requests. If there has been none, nothing happens.
 */
const succeed = (answer: unknown) => phone.at(-1)?.success?.(answer);
const fail = (error: unknown) => phone.at(-1)?.error?.(error);

const bank = vi.fn();
const refusal = { status: 'error', errorCode: 'NO' };
const wrong = { status: 'error', errorMsg: 'Something Went Wrong' };
let heard: unknown[];

beforeEach(() => {
  // Lets the tests step over pauses and zero-delay timers themselves.
  vi.useFakeTimers();
  ({ phone } = startApp());
  localStorage.clear();
  heard = [];
  // The reset drops a refusal that an earlier test may have set as the reply.
  bank.mockReset().mockReturnValue({ status: 'success' });
  // Name and event become one string: "faceid/registerFaceID" with "complete" gives
  // "faceid/registerFaceID complete", and `trim` removes the space left by an empty event.
  // Arguments after the fields are dropped, so expectations don't see the key of the step.
  const taken = (name: string, event: string, fields: object) => of(bank(`${name} ${event}`.trim(), fields));
  vi.spyOn(TestBed.inject(AppController), 'step').mockImplementation(taken as never);
  // The brackets stand for encryption: "(face)" in a bank call proves that the key went through
  // it.
  vi.spyOn(TestBed.inject(LoginService), 'thinClientEncrypt').mockImplementation((text) => of(`(${text})`));
  // Without an `activeUserId`, `setFaceIdDeviceDetails` ends in an error before it asks the phone.
  TestBed.inject(AppStore)._setCustomerProfile({ activeUserId: 'demo' });
  TestBed.inject(FaceIdService).faceIdNotify$.subscribe((event) => heard.push(event));
  TestBed.inject(NotificationService).notificationObservable.subscribe((record) => heard.push(record));
});

afterEach(() => vi.useRealTimers());

it('makes the face count once phone and bank have agreed', () => {
  TestBed.inject(FaceIdService).enableFaceId('setting');
  // By now the bank has accepted the first step. This answers the prompt for the face, and the
  // next `succeed` answers the request for the token.
  succeed({ publicKey: 'face' });
  expect(bank).toHaveBeenLastCalledWith('faceid/registerFaceID complete', { publicKey: '(face)' });
  succeed({ faceIDToken: 'token' });
  expect(heard).toEqual([
    { action: BiometricAction.ENROLLMENT_STARTED, status: 'success' },
    { action: BiometricAction.REGISTER, status: 'success' },
  ]);
  expect(TestBed.inject(AppStore).getCustStore('faceId.isDeviceRegisterd')).toBe('Y');
});

it.each([
  ['the phone does not know the face', () => succeed({ authStatus: 'cancelled' })],
  ['the prompt fails', () => fail('no camera')],
  [
    'the phone does not vouch for the face afterwards',
    () => {
      // Once the phone has made a key, a failed enrolment deletes it before reporting. So three
      // answers are needed: the key, the missing token and the deletion.
      succeed({ publicKey: 'face' });
      fail('no token');
      succeed('deleted');
    },
  ],
  [
    'the bank refuses the face',
    () => {
      // Set after `enableFaceId` has had its first step accepted, so only the "complete" step is
      // refused.
      bank.mockReturnValue(refusal);
      succeed({ publicKey: 'face' });
      succeed('deleted');
    },
  ],
])('says that the face was not enrolled when %s', (_, end) => {
  TestBed.inject(FaceIdService).enableFaceId('setting');
  end();
  // Only the last event counts here, as some cases have already reported ENROLLMENT_STARTED.
  expect(heard.at(-1)).toEqual({ action: BiometricAction.REGISTER, ...wrong });
});

it('knows a face only by its token, and says when the faces have changed', () => {
  const face = TestBed.inject(FaceIdService);
  const ends: unknown[] = [];
  const ask = () => face.setFaceIdDeviceDetails().subscribe((end) => ends.push(end));
  ask();
  // An answer without a token still ends as "success", but leaves the store unmarked.
  succeed({});
  expect(TestBed.inject(AppStore).getCustStore('faceId.isDeviceRegisterd')).toBeUndefined();
  ask();
  fail('-26275');
  expect(face.faceIdstate).toBe('-26275');
  session.end({ reason: 'endedByBank', by: 'container' });
  // Nobody answers this time: the error comes from the missing customer, not from the phone.
  ask();
  expect(ends).toEqual(['success', 'error', 'error']);
});

it.each([
  ['done', () => succeed({ message: 'success' }), 0, 'success'],
  ['refused', () => succeed({ message: 'Success' }), 0, 'error'],
  ['impossible', () => fail('offline'), 1500, 'error'],
])('reports a change of the password that was %s', (_, end, pause, status) => {
  TestBed.inject(FaceIdService).disablePassword();
  end();
  TestBed.inject(TidService).transmitPasswordDisableService();
  end();
  // A phone that answers is reported at once, one entry from each service. One that fails is
  // reported only after a pause, and 1500 ms covers the 1000 that the face service asks for.
  expect(heard).toHaveLength(pause ? 0 : 2);
  vi.advanceTimersByTime(pause);
  expect(heard).toEqual([
    expect.objectContaining({ action: BiometricAction.PASSWORD_DE_REGISTER, status }),
    status === 'success' ? notifications.passwordDisabled : notifications.passwordNotDisabled,
  ]);
});

it('takes the finger only when the phone holds the token', () => {
  bank.mockReturnValue({ status: 'success', touchIDToken: 't' });
  const touch = TestBed.inject(TidService);
  touch.goToEnableTouchID();
  fail('cancelTapped');
  expect(heard).toEqual([touchIdNews.notSet]);
  // The one call fetched the token; the cancelled prompt led to no other.
  expect(bank).toHaveBeenCalledTimes(1);

  touch.goToEnableTouchID();
  expect(phone.at(-1)?.args).toEqual(['demo', 't']);
  succeed('OK');
  expect(heard.at(-1)).toBe(touchIdNews.set);
  // Compares the whole storage, so a key too many fails as well.
  expect({ ...localStorage }).toEqual({
    tidTokenDisabledFlag: 'false',
    UIDstatusArray: '{"activeUserID":"demo"}',
    userIdListArray: '["demo"]',
  });
});

it.each([
  { isTouchIDEnrolled: true, held: 'true', isOn: true },
  { isTouchIDEnrolled: true, held: 'false', isOn: false },
  { isTouchIDEnrolled: false, held: 'true', isOn: false },
  { isTouchIDEnrolled: undefined, held: 'true', isOn: true },
])('shows the finger as $isOn (bank: $isTouchIDEnrolled, phone: $held)', ({ held, isOn, ...reply }) => {
  // `reply` holds only the bank's field. Where that is undefined the phone decides alone; only an
  // explicit false overrules a phone that holds the token.
  bank.mockReturnValue({ status: 'success', ...reply });
  const heard = vi.fn();
  TestBed.inject(TidService).isEnrolled().subscribe(heard);
  expect(phone.at(-1)?.args).toEqual(['demo']);
  succeed(held);
  expect(heard.mock.calls).toEqual([[isOn]]);
});

it.each([
  { functionsEligible: {}, form: {}, kept: [] },
  {
    functionsEligible: { isEMEA: true, userIdDecryptBinary: true },
    form: { userIdDecryptBinary: 'true' },
    kept: ['UIDstatusArray', 'userIdListArray'],
  },
])('forgets the finger where the market has $functionsEligible', ({ functionsEligible, form, kept }) => {
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
  // The attempts' key has to go in both markets, the two user lists only in the first.
  for (const key of ['UIDstatusArray', 'userIdListArray', 'tidMaxAuthAttempt'])
    localStorage.setItem(key, '[]');
  TestBed.inject(TidService).goToDisableTouchID();
  // The request waits for a timer of zero milliseconds, so nothing has been sent before the clock
  // moves.
  expect(bank).not.toHaveBeenCalled();
  vi.advanceTimersByTime(0);
  expect(bank).toHaveBeenCalledWith('touchid/deenroll_touchid', { TouchIDMode: '2', ...form });
  succeed('OK');
  expect(heard).toEqual([touchIdNews.removed]);
  // Both sides are sorted because the storage promises no order of its keys.
  expect(Object.keys(localStorage).sort()).toEqual([...kept, 'tidTokenDisabledFlag'].sort());
  expect(localStorage.getItem('tidTokenDisabledFlag')).toBe('true');
});

it('says that the finger was not forgotten when the bank refuses', () => {
  bank.mockReturnValue(refusal);
  TestBed.inject(TidService).goToDisableTouchID();
  vi.advanceTimersByTime(0);
  // The refusal is the only news, and it comes without any answer from the phone.
  expect(heard).toEqual([notifications.touchIdNotRemoved]);
});
