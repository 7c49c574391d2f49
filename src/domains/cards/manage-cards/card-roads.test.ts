/*
 * Checks that a road is offered only when a feature brings its link and the market's menu names
 * it.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { DomainRegistry } from '#core/domains/registry';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { CardRoads } from './card-roads';

it('offers what a feature brings, unless the market does without it', async () => {
  const links = {
    LUMORA_CARDLOCK: ['lock'],
    LUMORA_DAILYLIMITS: ['limits'],
    LUMORA_CARDWALLET: ['wallet'],
    LUMORA_OTHER: ['other'],
  };
  const registry = new DomainRegistry([{ name: 'card-controls', links }]);
  TestBed.configureTestingModule({ providers: [{ provide: DomainRegistry, useValue: registry }] });
  // The limits are brought but not listed, and "unheard" is no entry. The wallet passes both
  // tests, yet stays out because PhoneWallet doesn't confirm it here.
  const rules = { lumora: { manageDebitCard: ['lock', 'wallet', 'unheard'] } };
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig(rules));
  expect([...(await TestBed.inject(CardRoads).offered())]).toEqual(['LUMORA_CARDLOCK']);
});
