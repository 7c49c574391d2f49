/*
 * Checks that opening a fund with a relationshipId in its params replaces the investor chosen
 * earlier, whether or not the account id is empty.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { ChosenInvestor } from '../shared/chosen-investor';
import { FundPageFdm } from './detail-provider';

it.each(['a', ''])('buys for those who hold the fund, in account "%s"', (accountId) => {
  startApp();
  const investor = TestBed.inject(ChosenInvestor);
  investor.choose({ relationshipId: 'his' });
  const page = TestBed.runInInjectionContext(() => new FundPageFdm());
  const params = { fundCode: 'F', accountId, HOLDINGS_ENTRANCE: 'DETAIL', relationshipId: 'theirs' };
  // Nobody subscribes to the result: the choice is made before it is returned.
  page.initMFDetailDeeplink({ params });
  expect(investor.relationshipId).toBe('theirs');
});
