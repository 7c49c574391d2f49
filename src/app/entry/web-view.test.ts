/*
 * Tests the start-up helpers one by one, with stubbed frames and fake timers. afterEach restores
 * both, so no test sees another's window or clock.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { breakFrames, keepAwake, retinaStep } from './web-view';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it.each([
  [1, 1],
  [1.5, 2],
  [2.75, 3],
  [3.5, 4],
  [6, 4],
  [0.4, 3],
  [undefined, 3],
])('a pixel ratio of %s takes style sheet %s', (ratio, step) => {
  // 0.4 rounds to 0, which takes sheet 3 just as a missing ratio does.
  expect(retinaStep(ratio)).toBe(step);
});

it.each([
  ['its own host', location.hostname, 'block'],
  ['another host', 'evil.example', 'none'],
])('framed by %s', (_, hostname, display) => {
  const root = document.documentElement;
  root.style.display = 'none';
  const top = { location: { hostname, href: '' } };
  // With parent equal to top, the walk through the frames ends after one step.
  vi.stubGlobal('top', top);
  vi.stubGlobal('parent', top);
  breakFrames();
  expect(root.style.display).toBe(display);
  expect(top.location.href).toBe(display === 'none' ? location.href : '');
});

it('touches the page every second', () => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockReturnValue();
  keepAwake();
  vi.advanceTimersByTime(1000);
  // The first second has passed without the element, so this also shows that each tick looks it up
  // anew.
  document.body.innerHTML = '<span id="webviewactive"></span>';
  vi.advanceTimersByTime(1000);
  expect(document.body.textContent).toBe(' ');
});
