/*
 * Checks that leaving the app in sight adds a picture only when `--calm` gives a time above 0,
 * that the copy has lost its iframe and the input's `name`, and that the returned function removes
 * it.
 */
import { expect, it } from 'vitest';
import { leaveInSight } from './old-screen';

it('keeps a picture of the old screen in sight, for customers who see screens move', () => {
  document.body.innerHTML = '<app><h1>Settings</h1><input name="account"><iframe></iframe></app>';
  const pictures = () => [...document.querySelectorAll('.old-screen')].map(({ innerHTML }) => innerHTML);
  leaveInSight();
  expect(pictures()).toEqual([]);
  document.documentElement.style.setProperty('--calm', '280ms');
  const clear = leaveInSight();
  expect(pictures()).toEqual([expect.stringMatching(/^<app[^>]*><h1>Settings<\/h1><input><\/app>$/)]);
  clear();
  expect(pictures()).toEqual([]);
});
