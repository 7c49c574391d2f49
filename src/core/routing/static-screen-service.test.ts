/*
 * Runs the screenshot methods against a small page with fake time, telling pictures from the app
 * by the `inert` children of `body`.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { StaticScreenService } from './static-screen-service';

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML =
    '<app><div id="list"><label>A<input type="radio" name="card" checked></label></div></app>';
});
afterEach(() => vi.useRealTimers());

const pictures = () => document.querySelectorAll('body > [inert]');

it('keeps a picture in sight while the next screen is made', () => {
  const screens = TestBed.inject(StaticScreenService);
  const next = vi.fn(() => expect(pictures()[0]?.textContent).toBe('A'));
  screens.autoScrollPositionWithScreenShotAndCallBack('list', next);
  expect(next).toHaveBeenCalled();
  // Only the original list and radio button match: the copy has lost `id` and `name`, or there
  // would be four.
  expect(document.querySelectorAll('#list, [name="card"]')).toHaveLength(2);

  screens.screenShotAndCallBack(() => {});
  expect(pictures()).toHaveLength(1);
  screens.clearScreenShot();
  expect(pictures()).toHaveLength(0);
});

it('takes the picture away when no screen does', () => {
  // No element has this id, so the whole `app` is copied.
  TestBed.inject(StaticScreenService).screenCaptureWithForeshadow('r47appcontainer');
  vi.advanceTimersByTime(5000);
  expect(pictures()).toHaveLength(0);
});
