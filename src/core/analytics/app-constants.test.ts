/*
 * Reads a tag before it is declared, because `addTags` must fill the very object that a reader
 * already holds.
 */
import { expect, it } from 'vitest';
import { addTags, appConstants } from './app-constants';

it('takes a tag that was read before its domain came, and no second one of its name', () => {
  const early = appConstants.siteCatalyst['dashboard150'];
  addTags({ dashboard150: { pageName: 'Dashboard' } });
  expect(early).toEqual({ pageName: 'Dashboard' });
  expect(() => addTags({ dashboard150: {} })).toThrow('Two domains');
});
