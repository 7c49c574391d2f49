/*
 * Feeds errors to the popup by both of its ways, the bus that pages use and the notifyError that
 * screens call, and compares the words it draws. The last test covers the one error that must not
 * open it, the end of the session.
 */
import { NgZone } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { CallFailure } from '#core/calls/failure';
import { AppUtils } from '#core/market/app-utils';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { show, startApp } from '#core/testing/screen';
import { popups as texts } from '../texts/shell.en.json';
import { ErrorPopup } from './error-popup';

/**
 * The way of a design-system page: a COMMON_ERROR on the bus, whose extras choose the kind of
 * notice.
 */
const publish = (message: string, extras: object) =>
  TestBed.inject(NotificationService).notify({
    code: lumoraNotificationCodes.COMMON_ERROR,
    category: lumoraNotificationCodes.LUMORA.category,
    message,
    extras,
  });
/**
 * The way of the container's own screens; with tryAgain given, the popup offers a second button.
 */
const notify = (error: object, tryAgain?: () => void) =>
  TestBed.inject(AppUtils).notifyError(error, tryAgain);

// Each row holds a name, the way to fail, and the texts expected in document order. They also pin
// down how words are tidied: markup is rendered rather than shown, a message that starts with its
// title loses that part, and a header of one blank draws no heading.
it.each([
  ['a screen', () => notify({ customTitle: 'No', customMessage: 'Not <b>now</b>' }), ['No', 'Not now', 'OK']],
  ['a screen without words', () => notify({}), [texts.Hdr_Error, texts.Txt_Error, 'OK']],
  [
    'a call without an answer',
    () => notify(new CallFailure(null, '')),
    [texts.Hdr_Network, texts.Txt_Network, 'OK'],
  ],
  [
    'a screen whose words begin like its title',
    () => notify({ customTitle: 'No answer', customMessage: 'No answer. Try later.' }),
    ['No answer', 'Try later.', 'OK'],
  ],
  [
    'a way that may be open again',
    () => notify(new CallFailure(null, ''), () => {}),
    [texts.Hdr_Network, texts.Txt_Network, texts.Btn_TryAgain, 'OK'],
  ],
  [
    'a page',
    () => publish('Too late', { messageType: 'UNABLETOPROCEED' }),
    [texts.Hdr_Error, 'Too late', 'OK'],
  ],
  [
    'a page without network',
    () => publish('', { messageType: 'NETWORK' }),
    [texts.Hdr_Network, texts.Txt_Network, 'OK'],
  ],
  [
    'a page with words of its own',
    () =>
      publish('', {
        messageType: 'CUSTOMMESSAGE',
        customMessage: {
          errHeaderText: ' ',
          errDescription: 'Closed',
          errPhoneNumber: '123',
          errBtnText: 'Fine',
        },
      }),
    ['Closed', '123', 'Fine'],
  ],
])('tells of the error of %s', async (_, fail, words) => {
  // The popup has to stand before the error is sent, as it subscribes in its constructor. Failing
  // inside the zone lets Angular draw the result, and the comparison is repeated until the words
  // are there.
  startApp();
  const popup = (await show(ErrorPopup)).nativeElement as HTMLElement;
  TestBed.inject(NgZone).run(fail);
  await vi.waitFor(() =>
    expect([...popup.querySelectorAll('h2, p, a, button')].map((part) => part.textContent.trim())).toEqual(
      words,
    ),
  );
});

// Status 401 takes the branch that never calls show, so showPopup keeps its first value.
it('leaves it to the sign-on page to say that the session has ended', async () => {
  startApp();
  const { componentInstance } = await show(ErrorPopup);
  notify(new CallFailure(401, '{"errorCode":"SIGN_ON_REQUIRED"}'));
  expect(componentInstance.showPopup).toBe(false);
});
