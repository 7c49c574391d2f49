/*
 * Counts the requests that the offer and reward services send, to show when an answer is shared
 * and when it is fetched again. `startApp` supplies canned replies and records the calls. Within a
 * test the counts add up, so each expectation builds on the steps before it.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, forkJoin, lastValueFrom, type Observable, of, throwError, toArray } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { startApp } from '#core/testing/screen';
import { OffersApi } from './offers-api';
import { RewardsApi } from './rewards-api';

/**
 * Collects every value up to completion, so a second emission or a missing end would show.
 */
const all = <Value>(values: Observable<Value>) => lastValueFrom(values.pipe(toArray()));

it('looks for unfinished applications only where the market leads back to them', async () => {
  const { calls } = startApp({ services: { 'acquisition/pendingApplicationInquiry': {} } });
  const rule = vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(false);
  const ask = () => all(TestBed.inject(OffersApi).pendingGetMoreOffers());
  expect([await ask(), calls.length]).toEqual([[null], 0]);
  rule.mockReturnValue(true);
  // `[[]]` is one emission of an empty list, from a reply without applications. The second ask is
  // served from the kept answer, hence one call.
  expect([await ask(), await ask(), calls.length]).toEqual([[[]], [[]], 1]);
});

it('asks for offers once, gives each reader its own, and asks again when they have changed', async () => {
  const [fund, bond] = [{ campaignId: 'FUND' }, { campaignId: 'BOND' }];
  const { calls } = startApp({
    services: { 'NBOList/offerListV2': { recommendedOffers: [fund, fund, bond] } },
  });
  const offers = TestBed.inject(OffersApi);
  const of = (id: string) => firstValueFrom(offers.nboArray(({ campaignId }) => campaignId === id));

  expect(await of('FUND')).toEqual([fund, fund]);
  offers.takeUp('FUND');
  expect([await of('FUND'), await of('BOND'), calls.length]).toEqual([[], [bond], 1]);
  TestBed.inject(AppStore).addCustStore('nboRefreshRequired', true);
  // The first read after the flag fetches anew and resets it, so the second shares that answer:
  // two calls, not three. 'FUND' stays hidden although the new reply names it, because campaigns
  // taken up are remembered apart from the kept list.
  expect([await of('FUND'), await of('BOND'), calls.length]).toEqual([[], [bond], 2]);
});

it('asks for points once, and again when some may have been spent', async () => {
  const { calls } = startApp({ services: { 'rewardsRedeem/rewardsInquiry': { rewardAccounts: [] } } });
  const refresh = vi.spyOn(TestBed.inject(BridgeService), 'refreshRewardsData').mockReturnValue(of('{}'));
  const rewards = TestBed.inject(RewardsApi);
  const ask = () => all(forkJoin([rewards.refreshRewardsData(), rewards.getRewardsAccountsData()]));
  const asked = () => [refresh.mock.calls.length, calls.length];
  await ask();
  await ask();
  expect(asked()).toEqual([1, 1]);
  await all(of('yes').pipe(rewards.spendsPoints('c1')));
  await ask();
  expect(asked()).toEqual([2, 2]);
  // A failed spending leaves open whether points are gone. The error still reaches the caller, and
  // both sources are asked again, from 2 to 3.
  const lost = throwError(() => new CallFailure(null, ''));
  await expect(all(lost.pipe(rewards.spendsPoints('c1')))).rejects.toThrow();
  await ask();
  expect(asked()).toEqual([3, 3]);
});
