/*
 * Runs the locator's provider against a prepared reply of the bank and checks when the chips for a
 * kind of place are offered.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { startApp } from '#core/testing/screen';
import { AtmLocatorFdm } from './provider';

// The three chips stand for all, ATM and branch. A missing kind and an unknown word both lead to
// no chips.
it.each([
  { bank: 'tells', kinds: ['ATM', 'BRANCH'], chips: 3 },
  { bank: "doesn't tell", kinds: [undefined, undefined], chips: undefined },
  { bank: 'tells in words of its own', kinds: ['CDM', 'OFFICE'], chips: undefined },
])('lets customers look for branches alone where the bank $bank which are some', async ({ kinds, chips }) => {
  const locations = kinds.map((kind) => ({ kind, title: 'Old Market', address: '', pos: {} }));
  startApp({ services: { 'atmLocator/getLocations': { locations } } });
  // The position fails at once, so the search goes on without coordinates and the test needn't
  // wait for the time limit.
  vi.spyOn(TestBed.inject(BridgeService), 'getGeoLocationService').mockReturnValue(throwError(() => 'no'));
  const locator = TestBed.runInInjectionContext(() => new AtmLocatorFdm());
  expect(await firstValueFrom(locator.findLocations())).toBe('found');
  const { options, title } = await firstValueFrom(locator.map());
  // The title for an empty result stays undefined, since places were found even though none has a
  // position.
  expect([options?.length, title]).toEqual([chips, undefined]);
});
