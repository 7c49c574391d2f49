/*
 * Runs the Sheets component with a started step-up, from the challenge that the stubbed service
 * returns to the sheet on the screen. The first two tests use that open sheet: one types a code,
 * the other navigates away. The last one builds SigningSetUpSheet by itself and listens to its
 * notifications.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { beforeEach, expect, it, vi } from 'vitest';
import { show, startApp } from '#core/testing/screen';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes, notifications } from '#core/step-up/notifications';
import { StepUp } from '#core/step-up/step-up';
import { Sheets } from './sheets';
import { SigningSetUpSheet } from './signing-set-up-sheet';

/**
 * This option asks for ten digits, and the empty alternatives leave no other way to prove oneself.
 */
const challenge = {
  type: 'OTP',
  id: 'c1',
  option: 'DEFAULT_MFA_OTP_10',
  maskedMobilePhone: '42',
  alternatives: [],
};

let outcome: (isPassed: boolean) => void;
let screen: HTMLElement;

beforeEach(async () => {
  startApp({ services: { 'interdiction/start': { challenge } } });
  // The page stands right after the router outlet because StepUpSheets hides the outlet's next
  // sibling from screen readers.
  document.body.innerHTML = '<router-outlet></router-outlet><main></main>';
  screen = (await show(Sheets)).nativeElement as HTMLElement;
  outcome = vi.fn();
  TestBed.inject(StepUp).begin({ group: 'authentication', screen: 'x' }).subscribe(outcome);
  // The step-up sheets are imported on demand and wait for their texts, so the keypad appears some
  // time after begin().
  await vi.waitFor(() => expect(screen.querySelector('key-pad')).not.toBeNull());
});

it('takes the code from the keypad, as long as the bank wants it', () => {
  const sent: unknown[] = [];
  vi.spyOn(TestBed.inject(StepUp), 'answer').mockImplementation((code, option) => {
    code.subscribe((text) => sent.push([text, option]));
  });
  // Keys with an icon are found by their aria-label, digits by their text.
  const keys = new Map(
    [...screen.querySelectorAll<HTMLElement>('key-pad button')].map((key) => [
      key.getAttribute('aria-label') ?? key.textContent.trim(),
      key,
    ]),
  );
  // Deleting from an empty code does nothing; 13 loses its 3, nine digits make 1234567890, and the
  // last 1 and 2 come too late to count.
  for (const name of ['Delete the last digit', ...'13', 'Delete the last digit', ...'234567890', ...'12'])
    keys.get(name)?.click();
  expect(sent).toEqual([['1234567890', 'DEFAULT_MFA_OTP_10']]);
});

it('keeps screen readers with the sheet, and goes with the screen that waits for it', async () => {
  const hidden: unknown[] = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code, extras }) => {
    if (code === lumoraNotificationCodes.LUMORA_ACCESSIBILITY_ARIA_HIDDEN) hidden.push(extras);
  });
  const page = document.querySelector('main');
  await vi.waitFor(() => expect(page?.getAttribute('aria-hidden')).toBe('true'));
  // Not awaited: the start of the navigation is enough to end the step-up with false and to show
  // the page to screen readers again.
  void TestBed.inject(Router).navigateByUrl('/?next');
  expect(outcome).toHaveBeenCalledExactlyOnceWith(false);
  expect(page?.getAttribute('aria-hidden')).toBe('false');
  expect(hidden.at(-1)).toBe(false);
});

it('tells the screen below that nothing can be signed, once the set-up has failed', () => {
  const heard: unknown[] = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));
  // Built without its template, so that leave() can be called with any stage.
  const sheet = TestBed.runInInjectionContext(() => new SigningSetUpSheet());
  sheet.leave('introduction');
  expect(heard).toEqual([]);
  sheet.leave('error');
  expect(heard).toEqual([notifications.signingFailed.code]);
});
