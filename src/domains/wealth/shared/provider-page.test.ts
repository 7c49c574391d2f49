/*
 * Checks that the way back opens the address together with the stored page name only while the
 * two, once resolved, still begin with that address.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { CommonService } from '#core/market/common-service';
import { startApp } from '#core/testing/screen';
import { LumoraService } from '#lumora/stores/lumora-service';
import { ProviderPage } from './provider-page';

// `end` is what may follow the address. '../../sign-off' climbs out of /market/, and
// '.elsewhere.test/quote' would turn the host data.test into data.test.elsewhere.test, so both
// leave it empty.
it.each([
  ['https://data.test/market/', 'quote/detail.aspx?symbol=00700', 'quote/detail.aspx?symbol=00700'],
  ['https://data.test/market/', '../../sign-off', ''],
  ['https://data.test', '.elsewhere.test/quote', ''],
])('leads back from %s to "%s" as it is named, and to nobody else', (address, name, end) => {
  startApp();
  const open = vi.spyOn(TestBed.inject(CommonService), 'openInBrowser').mockReturnValue();
  TestBed.inject(LumoraService).setValue('tradeInitiatedFromAastockPageName', name);
  TestBed.inject(ProviderPage).goBackToAAStock(address);
  expect(open).toHaveBeenCalledWith(address + end);
});
