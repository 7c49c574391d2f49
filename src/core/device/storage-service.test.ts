/*
 * Checks that values survive the way through JSON, that raw texts can be written and read, and
 * what a removed key gives.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { StorageService } from './storage-service';

it('keeps values as they are, and raw texts for the other generations', () => {
  const storage = TestBed.inject(StorageService);
  storage.setItemLocalStorage('users', ['ann', '42']);
  // Stored with its quotes, so it comes back as a text and not as the number 42.
  storage.setItemLocalStorage('id', '42');
  storage.setItemLocalStorage('customerType', 'CO', false);
  expect(storage.getItemLocalStorage('users')).toEqual(['ann', '42']);
  expect(storage.getItemLocalStorage('id')).toBe('42');
  expect(localStorage.getItem('customerType')).toBe('CO');
  // "CO" is not valid JSON, so the text itself comes back.
  expect(storage.getItemLocalStorage('customerType', 'none')).toBe('CO');
  expect(storage.getItemLocalStorage('users', false)).toBe('["ann","42"]');

  storage.removeItemLocalStorage('users');
  expect(storage.getItemLocalStorage('users', [])).toEqual([]);
  expect(storage.getItemLocalStorage('users', false)).toBeNull();
  expect(storage.getItemLocalStorage('users')).toBeUndefined();
});
