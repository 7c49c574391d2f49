import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { FundPageFdm } from './detail-provider';
import { FundVisit } from './visit';

it.each(['a', ''])('buys for those who hold the fund, in account "%s"', (accountId) => {
  startApp();
  const visit = TestBed.inject(FundVisit);
  visit.set({ relationshipId: 'his' });
  const page = TestBed.runInInjectionContext(() => new FundPageFdm());
  const params = { fundCode: 'F', accountId, HOLDINGS_ENTRANCE: 'DETAIL', relationshipId: 'theirs' };
  page.initMFDetailDeeplink({ params });
  expect(visit.state.relationshipId).toBe('theirs');
});
