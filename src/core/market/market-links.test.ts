/*
 * Checks which link keys a Hong Kong market has, with and without a list in its rules.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { CommonService } from './common-service';
import { MarketLinks } from './market-links';

// An empty list still counts as a list and yields nothing. Only undefined falls back to the
// countries, where LUMORA_PAYNOW drops out as Singapore's.
it.each([
  [['LUMORA_PAYNOW'], ['LUMORA_PAYNOW']],
  [[], []],
  [undefined, ['LUMORA_TRANSFER', 'LUMORA_FPSTRANSFER']],
])('has in Hong Kong, where the rules list %j, %j', (links, had) => {
  TestBed.inject(CommonService).setBizInformation({ bizCode: 'HKJQW', bizCountryCode: 'HK' });
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora: { links } }));
  const market = TestBed.inject(MarketLinks);
  const all = ['LUMORA_TRANSFER', 'LUMORA_FPSTRANSFER', 'LUMORA_PAYNOW'];
  expect(all.filter((link) => market.has(link))).toEqual(had);
});
