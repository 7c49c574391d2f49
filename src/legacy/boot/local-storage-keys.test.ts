/*
 * Checks that what is stored reaches the phone's interface as one JSON string, and that an error
 * thrown there doesn't get out to the caller.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { getAllLocalStorageKeys } from './local-storage-keys';

afterEach(() => vi.unstubAllGlobals());

it('hands the Android shell everything that the pages keep, and bears with one that refuses', () => {
  localStorage.setItem('USER_LOCALE', 'en');
  localStorage.setItem('customerType', 'CO');
  const publishLocalStorageData = vi.fn();
  vi.stubGlobal('R47CoreNativeInterface', { publishLocalStorageData });
  getAllLocalStorageKeys();
  // Compared as a record, so the order of the keys doesn't matter, but one key too many would
  // fail.
  expect(JSON.parse(publishLocalStorageData.mock.lastCall?.[0])).toEqual({
    USER_LOCALE: 'en',
    customerType: 'CO',
  });

  publishLocalStorageData.mockImplementation(() => {
    throw new Error('not now');
  });
  expect(getAllLocalStorageKeys).not.toThrow();
});
