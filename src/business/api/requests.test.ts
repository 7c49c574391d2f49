import { TestBed } from '@angular/core/testing';
import { firstValueFrom, forkJoin, lastValueFrom, type Observable, of, throwError, toArray } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { Scope } from '#base/scope';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure, isRefusal } from '#core/calls/failure';
import { CommonService } from '#core/market/common-service';
import { Submission } from '#core/step-up/submission';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { CardsApi } from './cards-api';
import { InsuranceApi } from './insurance-api';
import { OffersApi } from './offers-api';
import { PaymentsApi } from './payments-api';
import { RelationshipApi } from './relationship-api';
import { RewardsApi } from './rewards-api';
import { type FutureOrder, WalletApi } from './wallet-api';

const all = <Value>(values: Observable<Value>) => lastValueFrom(values.pipe(toArray()));

const seats = { seminarId: 'S', seatsCount: '2', seminarStatus: 'GOING', bookingStatus: 'IB', version: 1 };
const needs = (NEEDS: string) => ({
  name: 'rewardsMarketing/rewardsPromotions',
  body: {
    containerId: 'DISCOVERY_FNA_UPDATE',
    carouselItems: [
      {
        carouselParameters: [
          { parameterName: 'NEEDS', parameterValue: NEEDS },
          { parameterName: 'maritalStatus', parameterValue: 'M' },
        ],
      },
    ],
  },
});
const profile = (codes: object) =>
  TestBed.inject(InsuranceApi).getUpdateFNASg({ ...codes, maritalCode: 'M' });

it.each<[string, () => Observable<unknown>, object]>([
  [
    'counts the seats, in the name of who booked them',
    () => TestBed.inject(RelationshipApi).updateSeminarBooking({ ...seats, createdByUserId: 'U' }),
    {
      name: 'networkEvent/update',
      body: {
        seminarId: 'S',
        seatsCount: 2,
        screenIndicator: 'GOING',
        bookingStatus: 'IB',
        version: 1,
        updatedByUserId: 'U',
      },
    },
  ],
  [
    'leaves it to the bank on which accounts a wallet draws',
    () => TestBed.inject(WalletApi).multiCurrencyAccountEnrollment1('C', [], true),
    { name: 'multiCurrencyAccountEnrollment/C', body: { autoTopUpFlag: true } },
  ],
  ['names the needs', () => profile({ apiCodes: ['A', 'B'], updateapiCodes: ['C'] }), needs('A,B')],
  ['names the needs of before', () => profile({ apiCodes: [], updateapiCodes: ['C'] }), needs('C')],
  ['says that there are none', () => profile({}), needs('DNWD')],
])('%s', async (_, ask, call) => {
  const { calls } = startApp({
    services: { 'multiCurrencyAccountEnrollment/C': { enrollmentStatusFlag: true } },
  });
  await all(ask());
  expect(calls).toEqual([call]);
});

describe('a step that makes a change', () => {
  it.each([
    ['crda-pin-confirm', 'done'],
    ['crda-error', 'refused'],
  ])('comes after its proof, and with "%s" its outcome is %s', async (transID, outcome) => {
    const { calls } = startApp({
      services: {
        'interdiction/start': { challenge: { type: 'NONE' } },
        'debit_cardactivation/ktro_crda_landingPage': { transID },
      },
    });
    const plan = TestBed.inject(CardsApi).confirmCardActivation({ fek: 'K', fekName: 'key' });
    expect(await all(new Submission(new Scope()).send(plan))).toMatchObject([{ kind: outcome }]);
    const screen = 'ktro_crda_landingPage';
    expect(calls.slice(0, 2)).toEqual([
      { name: 'interdiction/start', body: { group: 'debit_cardactivation', screen } },
      {
        name: `debit_cardactivation/${screen}`,
        body: { screenName: screen, _eventId: 'crdtpostpinValidate', key: 'K' },
      },
    ]);
  });
});

it.each([
  ['noRecordFound', { authorizationList: [] }],
  ['serverUnavailable', 'serverUnavailable'],
])('takes the refusal "%s" for what it is when it lists direct debits', async (code, expected) => {
  startApp({
    services: {
      'eddaServices/retrieveDirectDebitFulfillmentArrangementAuthorizationList': new Error(code),
    },
  });
  const reply = all(TestBed.inject(PaymentsApi).getDirectDebitList('DD'));
  expect(
    await reply.then(
      ([one]) => one,
      ({ customCode }: CallFailure) => customCode,
    ),
  ).toEqual(expected);
});

it('looks for unfinished applications only where the market leads back to them', async () => {
  const { calls } = startApp({ services: { 'acquisition/pendingApplicationInquiry': {} } });
  const rule = vi.spyOn(TestBed.inject(CommonService), 'getFeatureRuleByKey').mockReturnValue(false);
  const ask = () => all(TestBed.inject(OffersApi).pendingGetMoreOffers());
  expect([await ask(), calls.length]).toEqual([[null], 0]);
  rule.mockReturnValue(true);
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
  await all(of('yes').pipe(rewards.spendsPoints()));
  await ask();
  expect(asked()).toEqual([2, 2]);
  const lost = throwError(() => new CallFailure(null, ''));
  await expect(all(lost.pipe(rewards.spendsPoints()))).rejects.toThrow();
  await ask();
  expect(asked()).toEqual([3, 3]);
});

it.each([
  [
    { gwEnabled: true },
    'multiCurrencyAccountEligibilityV2',
    { multiCurrencyAccountEligibility: [{ cardId: 'C' }] },
  ],
  [{}, 'multiCurrencyAccountEligibility', { cardId: 'C' }],
])('asks for the wallets of all cards only under the rules %o', async (rules, operation, answer) => {
  const { calls } = startApp({ services: { [`nwallet/${operation}`]: answer } });
  const nomara = { gwMultipleDebitCardSupported: true, ...rules };
  const lumora = { nomara, functionsEligible: { nomara: { enable: true } } };
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ lumora }));
  const [reply] = await all(TestBed.inject(WalletApi).getMultiCurrencyAccountEligibility());
  expect(reply).toMatchObject([{ cardId: 'C' }]);
  expect(calls.map(({ name }) => name)).toEqual([`nwallet/${operation}`]);
});

it.each([
  [{}, 'cancelled'],
  [{ errorResponse: { code: 'TOO_LATE' } }, 'refused'],
])('takes an order that the bank answers with %o for %s', async (answer, outcome) => {
  startApp({
    services: {
      'nwallet/cancelOrder': answer,
      'nwallet/viewOrders': { orders: [{ orderReferenceId: 'O' }] },
    },
  });
  const order = { orderReferenceId: 'O', orderWatchSequenceNumber: '1', orderUuid: 'U' } as FutureOrder;
  const told = all(TestBed.inject(WalletApi).cancelOrder(order)).then(
    () => 'cancelled',
    (why: unknown) => isRefusal(why) && 'refused',
  );
  expect(await told).toBe(outcome);
});
