import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals } from './screen';

let asked: Asked[];
beforeEach(() => {
  vi.useFakeTimers();
  asked = recordPhone();
  return () => vi.useRealTimers();
});

it.each([
  [undefined, 'CustomSplashScreen.hide'],
  [true, 'CustomSplashScreen.hide'],
  [false, 'AppUtilsPlugin.updateCacheReady'],
])('with hideSplashScreen %s the splash screen ends in %s', (hideSplashScreen, name) => {
  window.hideSplashScreen = hideSplashScreen;
  globals.clearSplashScreen(null, null, true);
  vi.advanceTimersByTime(100);
  expect(asked).toMatchObject([{ name }]);
});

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
  for (const message of ['S300', 'X', 'H']) asked[0]?.success?.(message);
  expect(heard).toEqual([
    ['keyboardshow', 300],
    ['showkeyboard', 300],
    ['keyboardhide', false],
    ['hidekeyboard', false],
  ]);
});
