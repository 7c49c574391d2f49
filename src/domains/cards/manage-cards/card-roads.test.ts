import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { DomainRegistry } from '#core/domains/registry';
import { RuleService } from '#core/market/rule-service';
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
  TestBed.inject(RuleService).featureRules = { debitCardMenu: { LUMORA_DAILYLIMITS: false } };
  expect([...(await TestBed.inject(CardRoads).offered())]).toEqual(['LUMORA_CARDLOCK']);
});
