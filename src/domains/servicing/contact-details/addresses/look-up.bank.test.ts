/*
 * Runs the address look-up against a bank that is started beside the tests. Each request goes
 * through the spy `ask`, which hands it on to that bank, so a test can check both the addresses
 * found and whether anything was sent at all.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { settings } from '#base/settings';
import { startAppAt } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import type { DemographicRules } from '../rules';
import { AddressLookUp } from './look-up';

let bank: BankBeside;
const ask = vi.fn<typeof fetch>();

beforeEach(async () => {
  bank = startAppAt(await startBankBeside());
  // The reset also drops the calls of the test before, so that "not called" speaks of one test
  // alone.
  vi.stubGlobal('fetch', ask.mockReset().mockImplementation(bank.fetch));
});

// The settings are one shared object, and a password left in them would reach the next test.
afterEach(() => void Object.assign(settings.addressLookUp, { user: '', password: '' }));

async function find(text: string, rules: DemographicRules, country = '') {
  const lookUp = TestBed.inject(AddressLookUp);
  const candidates = await firstValueFrom(lookUp.getAddressSuggestion(text, country, rules));
  // Without candidates, reading the suggestion throws, and `find` rejects.
  const last = candidates.at(-1)!;
  const address = await firstValueFrom(lookUp.getFinalAddress(last.suggestion!, rules));
  return { count: candidates.length, label: last.label, address };
}

/**
 * In base64, because the look-up decodes it with `atob`.
 */
const directly: DemographicRules = { request_address: btoa('/partners/addresses') };
const wattleGrove = {
  addressline1: '3 Wattle Grove',
  town: 'Forrestfield',
  state: 'Western Australia',
  postalCode: '6058',
};

it('finds addresses at the bank, or at its partner', async () => {
  Object.assign(settings.addressLookUp, { user: 'quenlo', password: 'harbour' });
  for (const rules of [{ sensisJwtApproach: true }, directly])
    expect(await find('wattle', rules)).toEqual({
      count: 3,
      label: '3 Wattle Grove, Forrestfield, Western Australia, 6058',
      address: wattleGrove,
    });
  expect(await find('harbour', { UKBEnabled: true }, 'Ireland')).toMatchObject({
    count: 1,
    address: { addressline1: '7 Harbour Road', state: 'County Dublin' },
  });
});

it('tells nobody a password, and asks nobody without one', async () => {
  await expect(find('wattle', directly)).rejects.toThrow();
  Object.assign(settings.addressLookUp, { user: 'quenlo', password: 'harbour' });
  // Now there is a password, but the rules name no server.
  await expect(find('wattle', {})).rejects.toThrow();
  expect(ask).not.toHaveBeenCalled();
});
