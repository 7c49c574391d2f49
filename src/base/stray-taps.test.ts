/*
 * Taps one button, puts another in its place, and counts the touches that the second one hears
 * after a given delay.
 */
import { expect, it, vi } from 'vitest';
import { dropStrayTaps } from './stray-taps';

it.each([
  [200, 0],
  [2000, 1],
])('a touch %i ms after a tap has brought a key to its place is heard %i times', (later, times) => {
  dropStrayTaps();
  document.body.innerHTML = '<button>Confirm</button>';
  const confirm = document.querySelector('button')!;
  confirm.checkVisibility = () => false;
  // With a `detail` of 0 it would pass for a key press and not be remembered.
  const tap = new MouseEvent('click', { bubbles: true, detail: 1 });
  confirm.dispatchEvent(tap);
  document.body.innerHTML = '<button>0</button>';
  const key = document.querySelector('button')!;
  const press = vi.fn();
  key.addEventListener('pointerdown', press);
  const touch = new PointerEvent('pointerdown', { bubbles: true });
  // An event's `timeStamp` is read-only and can't be given to the constructor, so an own property
  // covers it.
  Object.defineProperty(touch, 'timeStamp', { value: tap.timeStamp + later });
  key.dispatchEvent(touch);
  expect(press).toHaveBeenCalledTimes(times);
});
