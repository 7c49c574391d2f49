/*
 * Moves a scroll area under fake timers to show that its callback waits for a pause.
 */
import { expect, it, vi } from 'vitest';
import { createScroller } from './scroller';

it('says when its content has come to rest', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="list"></div>';
  const list = document.getElementById('list');
  const onScrollEnd = vi.fn();
  createScroller('list', { onScrollEnd });
  // Each event restarts the 100 ms wait. The last comes at 200, so the callback is due at 300.
  for (let step = 0; step < 5; step++) {
    list?.dispatchEvent(new Event('scroll'));
    vi.advanceTimersByTime(50);
  }
  expect(onScrollEnd).not.toHaveBeenCalled();
  vi.advanceTimersByTime(50);
  expect(onScrollEnd).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
