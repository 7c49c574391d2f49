/*
 * Runs operations from several families together and checks what the phone is asked, in which
 * order, and what comes back to the page. Before each test the recorder and the fake clock are set
 * up anew. A test then calls an operation, moves the clock on where a call may be delayed, and
 * plays the phone's part by calling the recorded success callback. Page settings, global objects
 * and window listeners are not reset by this setup, so a test sets the ones it depends on.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { page } from '../core/page';
import { globals, members } from '../operations';

let asked: Asked[];
// Vitest runs the function returned here after each test, which brings the real timers back.
beforeEach(() => {
  vi.useFakeTimers();
  asked = recordPhone();
  return () => vi.useRealTimers();
});

/**
 * A function and not a value, because asked is replaced before each test and grows during it.
 */
const names = () => asked.map(({ name }) => name);

describe('the double encryption for legacy pages', () => {
  const setRsaEncryption = vi.fn();
  beforeEach(() => {
    setRsaEncryption.mockClear();
    Object.assign(globalThis, { KT: { encrypt: { setRsaEncryption } } });
  });

  it('goes to the older plugin unless the phone says that it has the current one', () => {
    page.isE2ENative = 'TRUE';
    globals.getDoubleEncryption(',b', 'pä');
    asked[0]?.success?.('secret');
    page.isE2ENative = 'true';
    globals.getDoubleEncryption(',a', null);
    asked[1]?.success?.({ ivNumber: 'iv', encrytedvalue: 'secret' });
    expect(asked).toMatchObject([
      { name: 'RSAPluginOld.getDoubleEncryption', args: [',b', 'cMOk'] },
      { name: 'RSAPlugin.getDoubleEncryption', args: [',a', null] },
    ]);
    expect(setRsaEncryption.mock.calls).toEqual([['secret'], ['iv', 'secret']]);
  });

  it('falls back when the current plugin cannot be called, but never with a broken text', () => {
    page.isE2ENative = 'true';
    // Throws on the first call alone, so the second call, to the older plugin, succeeds.
    const exec = vi.fn().mockImplementationOnce(() => {
      throw new Error('no such plugin');
    });
    Object.assign(globalThis, { nativeShell: { exec } });
    globals.getDoubleEncryption(',b', 'x');
    expect(exec.mock.calls.map(([, , service]) => service)).toEqual(['RSAPlugin', 'RSAPluginOld']);
    expect(() => globals.getDoubleEncryption(',b', '\ud83d')).toThrow(URIError);
    expect(exec).toHaveBeenCalledTimes(2);
  });
});

describe('leaving the legacy pages', () => {
  const clearMFAPages = vi.fn();
  beforeEach(() => {
    Object.assign(globalThis, { KT: { mfa: { clearMFAPages } } });
  });

  // Puts one page in front, starts a timer and logs off. The fake clock is not moved, so the timer
  // cannot fire; it is there to show whether logging off sets it to null. isLeft tells whether the
  // page is still in the document.
  const leave = (id: string) => {
    document.body.innerHTML = `<div id="${id}" class="ui-page-active"></div>`;
    page.webviewTimeout = setTimeout(() => {}, 9);
    members.logoffUser();
    return { isLeft: document.getElementById(id) !== null, timer: page.webviewTimeout };
  };

  it('removes the page in front, unless a return needs it', () => {
    const removed = vi.fn();
    // Listens in the capture phase, so the event is heard at the document even if it does not
    // bubble up from the page.
    document.addEventListener('pageremove', removed, true);
    expect(leave('kettro-accounts')).toEqual({ isLeft: false, timer: null });
    expect(leave('kettro-launchPage')).toEqual({ isLeft: true, timer: null });
    // Two pages were left but one was removed: the launch page stays, though its timer is cleared
    // too.
    expect(removed).toHaveBeenCalledTimes(1);
    expect(names()).toEqual(['NativeFrameworkPlugin.logoffUser', 'NativeFrameworkPlugin.logoffUser']);
  });

  it('goes on when the step-up pages are not there', () => {
    // Without KT.mfa the step-up pages cannot be cleared. The page and the timer then stay as they
    // were, but the phone must still hear of the logoff.
    Object.assign(globalThis, { KT: {} });
    expect(leave('kettro-accounts')).toMatchObject({ isLeft: true, timer: expect.anything() });
    expect(names()).toEqual(['NativeFrameworkPlugin.logoffUser']);
  });
});

// The recorder keeps the order of calls, so this fails if the web view changes before the keyboard
// mode is set.
it('sets how the keyboard takes room before the other web view comes to the front', () => {
  globals.switch2R47();
  globals.switch2KT();
  expect(names()).toEqual([
    'R47KeyboardPlugin.setSoftInputModeAdjustNothing',
    'Coexist.switch2R47',
    'R47KeyboardPlugin.setSoftInputModeAdjustResize',
    'Coexist.switch2KT',
  ]);
});

// An unset value counts as true: just false leads to updateCacheReady.
it.each([
  [undefined, 'CustomSplashScreen.hide'],
  [true, 'CustomSplashScreen.hide'],
  [false, 'AppUtilsPlugin.updateCacheReady'],
])('with hideSplashScreen %s the splash screen ends in %s', (hideSplashScreen, name) => {
  page.hideSplashScreen = hideSplashScreen;
  globals.clearSplashScreen(null, null, true);
  // Moves the fake clock on, so that a delayed call to the phone is recorded before the names are
  // compared.
  vi.advanceTimersByTime(100);
  expect(names()).toEqual([name]);
});

// The phone gets the texts 'false' and 'true', not booleans; leaving out the argument counts as
// false.
it("sends the animation of the container's splash screen as text", () => {
  globals.r47ClearSplashScreen();
  globals.r47ClearSplashScreen(null, null, true);
  vi.advanceTimersByTime(100);
  expect(asked.map(({ args }) => args)).toEqual([['false'], ['true']]);
});

it('tells the window of the keyboard, under the old names too', () => {
  const heard: unknown[] = [];
  for (const name of ['keyboardshow', 'showkeyboard', 'keyboardhide', 'hidekeyboard'])
    window.addEventListener(`native.${name}`, (event) =>
      heard.push([name, 'keyboardHeight' in event && event.keyboardHeight]),
    );
  globals.initKeyboard();
  // One question is answered many times. 'S300' shows the keyboard with a height of 300, 'H' hides
  // it, and 'X' causes no event. The hide events carry no height, which the listener notes as
  // false.
  for (const message of ['S300', 'X', 'H']) asked[0]?.success?.(message);
  expect(heard).toEqual([
    ['keyboardshow', 300],
    ['showkeyboard', 300],
    ['keyboardhide', false],
    ['hidekeyboard', false],
  ]);
});

it('gives pages all stored values but the unlock code', () => {
  const callback = vi.fn();
  members.getAllStoreValues(callback);
  // The code is in the phone's answer on purpose: the callback must get the other value without
  // it.
  asked[0]?.success?.({ KTVALUES: '{}', unlockCode: '123456' });
  expect(callback.mock.calls).toEqual([[null, { KTVALUES: '{}' }]]);
});
