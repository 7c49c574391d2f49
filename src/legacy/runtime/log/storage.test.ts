/*
 * Checks both outcomes of `openStorage`: the browser's own store, or a substitute in memory
 * together with the reason.
 */
import { expect, it } from 'vitest';
import { openStorage } from './storage';

it('takes the store of the browser', () => {
  expect(openStorage(() => sessionStorage)).toEqual({ storage: sessionStorage });
});

it('keeps texts for as long as the page lives where the browser refuses', () => {
  const { storage, refusal } = openStorage(() => {
    throw new Error('refused');
  });
  expect(refusal).toBe('Error: refused');
  const page = storage as Storage;

  page.setItem('appMode', 3 as unknown as string);
  page['marketID'] = 7;
  expect([page.getItem('appMode'), page['appMode'], page.getItem('marketID')]).toEqual(['3', '3', '7']);
  // The operations aren't among the values, so a copy has the texts alone.
  expect({ ...page }).toEqual({ appMode: '3', marketID: '7' });

  // An empty text reads as null here, unlike in the browser's store.
  page.setItem('empty', '');
  page.removeItem('appMode');
  expect([page.getItem('empty'), page.getItem('appMode'), page['appMode']]).toEqual([null, null, undefined]);

  // Keys named like operations must not replace or remove these.
  page.setItem('getItem', 'own');
  page.removeItem('clear');
  page.clear();
  expect([page.getItem('marketID'), page.getItem('getItem')]).toEqual([null, null]);
});
