/*
 * Runs `enter` from a request down to the entry that it opens, through the real registry. Replaced
 * are the entry itself, the bank's answer, a function of `KT.presignon` and, for the refused
 * screen, the browser's way back.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { loadRecord } from '../../testing/record';
import { sessionState } from '../session/state';
import { sessionTimer } from '../session/timer';
import { addEntries } from './entries';
import { enter } from './from-container';

const openTopUp = vi.fn();
addEntries({ topUpMobile: openTopUp });

const target = {
  isFromLumora: true,
  loadE2E: true,
  sessionInterdictionDone: true,
  isHRTLogin: false,
  extra: { payModule: 'topUpMobile' },
};
const showWebViewT58 = vi.fn();

/** The bank's answer to whoever asks for the account summary. */
const answer = (status: string) =>
  vi.spyOn(globalThis, 'fetch').mockResolvedValue(Response.json({ status, errorCode: '0' }));

beforeEach(() => {
  vi.clearAllMocks();
  loadRecord({ http404ErrorMsg: 'no such page' });
  Object.assign(KT, { presignon: { showWebViewT58 } });
});
afterEach(() => sessionTimer.sessionTimeoutOpts('destroy'));

it.each([
  ['a customer of the container, whom the bank knows', 'success', true],
  ['a visitor', 'error', false],
])('opens a legacy screen for %s', async (_, status, isSignedOn) => {
  answer(status);
  await enter({ ...target, screen: 'topUpMobile' });
  // The entry hears only of `extra` and the step-up. `enter` keeps the other flags for itself.
  expect(openTopUp).toHaveBeenCalledExactlyOnceWith({ extra: target.extra, sessionInterdictionDone: true });
  expect(showWebViewT58).toHaveBeenCalledOnce();
  expect(sessionState.getSessionEnabled()).toBe(isSignedOn);
});

it('sends the customer back from a screen that is not there', async () => {
  answer('error');
  const back = vi.spyOn(history, 'back').mockReturnValue();
  // Plain objects inherit this name. It still counts as absent, because the entries are kept in a
  // map.
  await enter({ ...target, screen: 'constructor' });
  // `enter` doesn't wait for the opening, so the popup may come after its promise has settled.
  await vi.waitFor(() => expect(document.querySelector('dialog[open]')).not.toBeNull());
  expect(showWebViewT58).not.toHaveBeenCalled();
  // Going back hangs on the popup's button, so nothing may move before the click.
  expect(back).not.toHaveBeenCalled();
  document.getElementById('popLeftBtn')?.click();
  expect(back).toHaveBeenCalledOnce();
});
