/*
 * Checks that an encrypted secret reads as the key's id, a comma, a letter for its kind and the
 * cipher text, and that a missing or blank key throws.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { E2EThinService } from './e2e-thin-service';

it('encrypts a secret at once, and never without a key', () => {
  const thin = TestBed.inject(E2EThinService);
  const store = TestBed.inject(AppStore);
  expect(() => thin.encryptPassword('secret')).toThrow('no key');
  store.setE2EData({ eid: 'key-1', publicKeyMod: ' ', publicKeyExp: '10001' });
  expect(() => thin.encryptPassword('secret')).toThrow('no key');
  // The blanks around the id are gone from the result.
  store.setE2EData({ eid: ' key-1 ', publicKeyMod: 'c'.repeat(256), publicKeyExp: '10001' });
  expect(thin.encryptPassword('secret')).toMatch(/^key-1,b[0-9a-f]{256}$/);
  expect(thin.encryptCVV2('123')).toMatch(/^key-1,a[0-9a-f]{256}$/);
});
