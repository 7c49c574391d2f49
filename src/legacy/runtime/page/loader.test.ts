/*
 * Checks when the page's cover comes and goes, by the ids of the open dialogs. The loader's state
 * outlasts a test, so the page is freed after each one.
 */
import { Scope } from '#base/scope';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { KT } from '../../record/record';
import { blockPage, holdPage, holdPageFor, unblockUI } from './loader';

KT.getLoadingMessage = () => 'Loading';

const shown = () => [...document.querySelectorAll('dialog[open]')].map(({ id }) => id);

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  unblockUI();
  vi.useRealTimers();
});

it('shows one loader at a time, with the message when there is one', () => {
  blockPage();
  // The cover waits for a timer without delay, which the fake clock has to run first.
  vi.advanceTimersByTime(0);
  expect(shown()).toEqual(['popupDiv']);
  blockPage('One moment');
  vi.advanceTimersByTime(0);
  expect(shown()).toEqual(['loaderWithMsg']);
  expect(document.getElementById('loaderMsgStyle')?.textContent).toBe('One moment');
});

it('never shows for a page that is freed in the same turn', () => {
  blockPage();
  unblockUI();
  vi.advanceTimersByTime(100);
  expect(shown()).toEqual([]);
});

it('frees a page that nobody frees, counting from the last call', () => {
  blockPage('', 1000);
  vi.advanceTimersByTime(900);
  // Starts the count anew at 900, so the page is still covered at 1800 and free at 1900.
  blockPage('', 1000);
  vi.advanceTimersByTime(900);
  expect(shown()).toEqual(['popupDiv']);
  vi.advanceTimersByTime(100);
  expect(shown()).toEqual([]);
});

it('stays for as long as a call holds the page', () => {
  const call = new Scope();
  blockPage();
  holdPage(call);
  // Longer than the 60 seconds after which a blocked page frees itself; the hold alone keeps the
  // cover.
  vi.advanceTimersByTime(90_000);
  expect(shown()).toEqual(['popupDiv']);
  call.end();
  expect(shown()).toEqual([]);
});

it('frees the page once nobody waits for the work any more', () => {
  const road = new Scope();
  // This work never settles, so only the end of the road can free the page.
  void holdPageFor(new Promise(() => {}), road);
  vi.advanceTimersByTime(0);
  expect(shown()).toEqual(['popupDiv']);
  road.end();
  expect(shown()).toEqual([]);
});
