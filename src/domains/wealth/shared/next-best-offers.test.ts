/*
 * Reads a faked list of offers through one filter per campaign, before and after a campaign is
 * taken up.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { startApp } from '#core/testing/screen';
import { NextBestOffers } from './next-best-offers';

it('asks once, gives each reader its own offers, and none that was taken up', async () => {
  const [fund, bond] = [{ campaignId: 'FUND' }, { campaignId: 'BOND' }];
  const { calls } = startApp({
    services: { 'NBOList/offerListV2': { recommendedOffers: [fund, fund, bond] } },
  });
  const offers = TestBed.inject(NextBestOffers);
  const of = (id: string) => firstValueFrom(offers.nboArray(({ campaignId }) => campaignId === id));

  // Both copies come back: duplicates in the bank's list are not merged.
  expect(await of('FUND')).toEqual([fund, fund]);
  offers.takeUp('FUND');
  expect([await of('FUND'), await of('BOND')]).toEqual([[], [bond]]);
  // Three reads, one call: taking up an offer doesn't ask again.
  expect(calls).toHaveLength(1);
});
