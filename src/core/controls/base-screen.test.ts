/*
 * Checks two things that `BaseScreen` gives its screens: telling a tap from a scroll by the
 * distance moved, and lifting the buttons by the keyboard height known for the focused field.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { BaseScreen } from './base-screen';

class Screen extends BaseScreen {}

const touch = (type: string, clientX: number, clientY: number) =>
  Object.assign(new Event(type), { changedTouches: [{ clientX, clientY }] }) as unknown as TouchEvent;

// From the start at (100, 200), the first end is 5 pixels away, within the limit of 10; the next
// two are 60 away. A click carries no touches and passes.
it.each([
  { end: touch('touchend', 103, 204), isTap: true },
  { end: touch('touchend', 100, 260), isTap: false },
  { end: touch('touchend', 40, 200), isTap: false },
  { end: new MouseEvent('click'), isTap: true },
])('tells a tap from a scroll', ({ end, isTap }) => {
  const screen = TestBed.runInInjectionContext(() => new Screen());
  screen.touchStartReader(touch('touchstart', 100, 200));
  expect(screen.checkBeforeClickEvent(end)).toBe(isTap);
});

it('remembers each kind of keyboard, and lifts the buttons before it comes again', () => {
  const screen = TestBed.runInInjectionContext(() => new Screen());
  const lift = () => document.documentElement.style.getPropertyValue('--keyboard');
  document.body.innerHTML = '<input id="amount" inputmode="decimal"><input id="note">';
  for (const [id, keyboardHeight] of Object.entries({ amount: 220, note: 300 })) {
    document.getElementById(id)?.focus();
    dispatchEvent(Object.assign(new Event('native.keyboardshow'), { keyboardHeight }));
  }
  screen.btnTransDown();
  expect(lift()).toBe('0px');

  // The keyboard shown last was 300 high, so 220 proves that the height belongs to the kind of
  // field.
  document.getElementById('amount')?.focus();
  screen.setKeyboardHeightByType();
  screen.btnTransUp('amount');
  expect([screen.keyboardHeight, lift()]).toEqual([220, '220px']);
});
