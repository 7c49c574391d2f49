/*
 * Sends pointer and click events to an element inside a link and records which gestures the link
 * hears. Fake timers stand in for the time a finger rests, so a hold is reached by advancing the
 * clock.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { watchTaps } from './taps';

// Called once for all tests: the listeners sit on the document, which outlives the replaced body,
// and a second call would double every event.
watchTaps();

const names = ['tap', 'taphold', 'swipeleft', 'swiperight'];
const heard: string[] = [];
const hear = ({ type }: Event) => void heard.push(type);

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<a href="#there"><b>Go</b></a>';
  for (const name of names) document.querySelector('a')?.addEventListener(name, hear);
  heard.length = 0;
});
afterEach(() => vi.useRealTimers());

const point = (type: string, clientX = 0, clientY = 0) =>
  document
    .querySelector('b')
    ?.dispatchEvent(new PointerEvent(type, { bubbles: true, isPrimary: true, clientX, clientY }));

it('takes every click for a tap, which can prevent it', () => {
  document.querySelector('a')?.addEventListener('tap', (event) => event.preventDefault());
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  document.querySelector('b')?.dispatchEvent(click);
  expect(heard).toEqual(['tap']);
  expect(click.defaultPrevented).toBe(true);
});

// From 200 to 40 is 160 pixels, enough for a swipe; 149 falls one short of 150. With 160 down as
// well, the sideways part is not more than twice the other. Each move exceeds 10 pixels, so no
// hold follows.
it.each([
  ['a stroke to the left', 200, 40, 10, ['swipeleft']],
  ['a stroke to the right', 0, 150, 0, ['swiperight']],
  ['a short stroke', 0, 149, 0, []],
  ['a stroke that goes down as much', 0, 160, 160, []],
])('knows %s', (_, from, to, down, expected) => {
  point('pointerdown', from);
  point('pointermove', to, down);
  vi.advanceTimersByTime(600);
  point('pointerup', to, down);
  expect(heard).toEqual(expected);
});

it.each([
  ['a finger that rests', 'pointermove', 600, ['taphold']],
  ['a finger that leaves early', 'pointerup', 400, []],
  ['a touch that the browser took over', 'pointercancel', 400, []],
])('knows %s', (_, next, after, expected) => {
  // After 600 ms the hold has already fired at 500; an end at 400 cancels it.
  point('pointerdown');
  vi.advanceTimersByTime(after);
  point(next, 5, 5);
  vi.advanceTimersByTime(600);
  expect(heard).toEqual(expected);
});
