/*
 * Tests the session prompt together with the real session, SessionWarning and LogOff, on a fake
 * clock. Each test starts with a signed-on customer, an open prompt and one minute left, then lets
 * that minute pass under different conditions. What counts is the session's state afterwards, and
 * mostly whether the prompt still asks. Who owns the screen, whether the document is hidden and
 * what the customer touches are set through screenOwner and DOM events.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { screenOwner } from '#base/screen-owner';
import { session } from '#base/session';
import { settings } from '#base/settings';
import { SessionWarning } from '#core/app/session-warning';
import { SessionExtService } from '#core/session/session-ext-service';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes } from '#core/step-up/notifications';
import { show, startApp } from '#core/testing/screen';
import { LogOff } from '../log-off';
import { SessionPrompt } from './session-prompt';

const { sessionTimeout } = settings.services;
const minute = 60_000;
let prompt: SessionPrompt;

// Listeners are attached and the count is started only after signOn() and under fake timers, so
// the whole wait runs on the clock that the tests move.
beforeEach(async () => {
  startApp();
  vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  prompt = (await show(SessionPrompt)).componentInstance;
  vi.useFakeTimers();
  session.signOn();
  TestBed.inject(LogOff).listen();
  TestBed.inject(SessionWarning).listen();
  TestBed.inject(SessionWarning).start();
  await vi.advanceTimersByTimeAsync(sessionTimeout - minute);
  // Makes sure of the common starting point: without an open prompt, the later checks for false
  // would prove nothing.
  expect(prompt.isAsking).toBe(true);
  // Vitest runs a function returned from beforeEach as the clean-up after each test.
  return () => vi.useRealTimers();
});

it('keeps the session for a customer who is still there', async () => {
  prompt.stay();
  await vi.waitFor(() => expect(prompt.isAsking).toBe(false));
  // This passes the moment at which the first count would have ended, so the session lives on only
  // if stay() has renewed it.
  await vi.advanceTimersByTimeAsync(minute);
  expect(session.state).toBe('customer');
});

it('ends the session when its time is over, unless the bank has heard him', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The request of stay() fails, so the bank hears nothing and the old count runs out.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')));
  const heard: number[] = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));
  prompt.stay();
  await vi.advanceTimersByTimeAsync(minute);
  // The whole list is compared: one notification in that minute, and no second one for the failed
  // request.
  expect(heard).toEqual([codes.SESSION_EXTENSION_TIMEOUT]);
  expect([session.state, prompt.isAsking]).toEqual(['signOffUnheard', false]);
});

it('ends it when the phone has slept past its time, and the bank knows nobody any longer', async () => {
  // Moves the clock two minutes on without firing a timer, as sleep does. The end lay one minute
  // ahead, so it is a minute past when visibilitychange makes the app look.
  vi.setSystemTime(Date.now() + 2 * minute);
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(() => expect(session.state).not.toBe('customer'));
});

it('signs nobody off behind his back, who may be busy in another web view', async () => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await vi.advanceTimersByTimeAsync(minute);
  expect(session.state).toBe('customer');
});

it.each([
  ['leads back to the page', () => screenOwner.giveTo('container')],
  ['lets him touch it again', () => document.dispatchEvent(new Event('pointerdown'))],
])(
  'leaves the count to the phone while its own screens lie over the page, until it %s',
  async (_, comeBack) => {
    screenOwner.giveTo('phone');
    // A touch while the phone still has the screen; the minute after it must not end the session.
    document.dispatchEvent(new Event('pointerdown'));
    await vi.advanceTimersByTimeAsync(minute);
    expect(session.state).toBe('customer');
    // Spied on only now, so the single call counted below comes from comeBack(). of(true) answers
    // at once, which lets the state be checked without waiting.
    const resume = vi.spyOn(TestBed.inject(LoginService), 'resume').mockReturnValue(of(true));
    comeBack();
    expect([resume.mock.calls.length, session.state, prompt.isAsking]).toEqual([1, 'customer', false]);
  },
);

it('lets the bank hear of a customer who is busy on the page', async () => {
  const extend = vi.spyOn(TestBed.inject(SessionExtService), 'extendSession').mockReturnValue();
  const press = () => document.dispatchEvent(new Event('keydown'));
  press();
  TestBed.inject(SessionWarning).start();
  press();
  // Neither the touch before start() nor the one right after it reaches the bank; the one a minute
  // later does, once.
  expect(extend).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(minute);
  press();
  expect(extend).toHaveBeenCalledOnce();
});

it('leaves the count to the legacy pages while they have the screen', async () => {
  screenOwner.giveTo('legacy');
  await vi.advanceTimersByTimeAsync(minute);
  expect([session.state, prompt.isAsking]).toEqual(['customer', false]);
});
