import { TestBed } from '@angular/core/testing';
import { beforeEach, expect, it, vi } from 'vitest';
import { LoginService } from '#core/sign-on/login-service';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes as codes, notifications } from '#core/step-up/notifications';
import { AppStore } from '#core/stores/app-store';
import { show, startApp } from '#core/testing/screen';
import { LogOff } from '../log-off';
import { SessionPrompt } from './session-prompt';

let bank: ReturnType<typeof startApp>;
let prompt: SessionPrompt;
let heard: number[];

beforeEach(async () => {
  bank = startApp();
  prompt = (await show(SessionPrompt)).componentInstance;
  TestBed.inject(AppStore)._setCustomerProfile({});
  heard = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

const sessionEnds = () => TestBed.inject(NotificationService).notify(notifications.sessionEnds);

it('keeps the session for a customer who is still there', () => {
  sessionEnds();
  expect(prompt.isAsking).toBe(true);
  prompt.stay();
  expect(bank.calls.map(({ name }) => name)).toContain('session/keepAlive');
  vi.advanceTimersByTime(60_000);
  expect(heard).toEqual([notifications.sessionEnds.code]);
});

it('ends the session of one who does not answer', () => {
  const onErrorLogoff = vi.spyOn(TestBed.inject(LogOff), 'onErrorLogoff').mockReturnValue();
  sessionEnds();
  vi.advanceTimersByTime(60_000);
  expect(heard.at(-1)).toBe(codes.SESSION_EXTENSION_TIMEOUT);
  expect(onErrorLogoff).toHaveBeenCalledOnce();
  expect(prompt.isAsking).toBe(false);
});

it.each([
  ['a visitor', () => TestBed.inject(LoginService).clearPostLogoff()],
  ['whom the legacy pages ask', () => vi.stubGlobal('KT', { getSessionEnabled: () => true })],
])('asks nobody who is %s', (_, prepare) => {
  prepare();
  sessionEnds();
  expect(prompt.isAsking).toBe(false);
});
