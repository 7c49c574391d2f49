import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { type LegacyNews, sendPageEvent } from '#base/page-events';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/platform/common-service';
import { DeeplinkService } from '#core/platform/deeplink-service';
import { AppStore } from '#core/stores/app-store';
import { AppService } from './app-service';
import { LegacyNewsService } from './legacy-news';

const server = vi.fn<typeof fetch>();

beforeEach(() => {
  localStorage.clear();
  vi.stubGlobal('fetch', server);
});

/** The service once it knows its addresses, and a server that answers all it asks. */
function started(answer: object, status = 200): AppService {
  server.mockImplementation(() => Promise.resolve(Response.json(answer, { status })));
  const app = TestBed.inject(AppService);
  app.initServiceConfig(null, null);
  return app;
}

it.each([
  { ruleVersion: 'V2', thick: 'true', developer: '', version: 'v2', browser: false },
  { ruleVersion: 'v2', thick: 'false', developer: '', version: 'v1', browser: true },
  { ruleVersion: null, thick: null, developer: 'false', version: 'v2', browser: true },
])('finds the services for $ruleVersion, $thick, "$developer"', (start) => {
  if (start.developer) localStorage.setItem('zorv_containerDeveloperMode', start.developer);
  TestBed.inject(AppService).initServiceConfig(start.ruleVersion, start.thick);
  const { contentServiceConfig, ruleServiceConfig } = TestBed.inject(ServiceConfigService).config;
  expect([contentServiceConfig.staticContentURI, ruleServiceConfig.ruleServiceURI]).toEqual([
    `/r47/contents/${start.version}`,
    `/r47/rules/${start.version}`,
  ]);
  expect([contentServiceConfig.isBrowserMode, ruleServiceConfig.isBrowserMode]).toEqual([
    start.browser,
    start.browser,
  ]);
});

it.each([
  { answer: () => Response.json({ featureRules: { serverLog: true } }), rule: true },
  { answer: () => new Response('', { status: 503 }), rule: false },
])('starts with the rule $rule', async ({ answer, rule }) => {
  vi.spyOn(console, 'error').mockReturnValue();
  server.mockImplementation(() => Promise.resolve(answer()));
  await TestBed.inject(AppService).setup();
  expect(TestBed.inject(CommonService).getFeatureRuleByKey('serverLog')).toBe(rule);
  expect(TestBed.inject(AppStore).getCustStore('keepalive')).toBeGreaterThan(0);
});

it('takes only the boolean true for maintenance', async () => {
  const document = {
    maintenance: 'true',
    scheduledMaintenance: true,
    Hdr_Maintainance_Schd_Desc1_en: 'Sunday',
  };
  const app = started(document);
  expect(await firstValueFrom(app.getMaintenanceMode())).toEqual({
    ongoingEnabled: false,
    ongoingMessage: '',
    scheduledEnabled: true,
    scheduledMessageHdr: 'Sunday',
    scheduledMessageTxt: '',
  });
});

it.each([
  [['100', '300', '300'], 'card 1'],
  [['0', '-5'], 'card 1'],
  [['20', '-5'], 'card 0'],
  [[], ''],
  [undefined, undefined],
])('of cards with balances %j takes "%s"', (balances, main) => {
  const objAccountInfoTab = balances?.map((balanceValue, index) => ({
    cloakedAccountNo: `card ${index}`,
    balInfo: [{ balanceValue }],
  }));
  TestBed.inject(AppStore)._setCustomerProfile({
    accountClusters: objAccountInfoTab && [{ catagoryCode: '4', objAccountInfoTab }],
  });
  expect(TestBed.inject(AppService).getCardIdViaCloakedNo()).toBe(main);
});

it.each([
  ['accepts', { rs: { success: true } }, 200, 'true'],
  ['refuses', { rs: { success: false } }, 200, 'false'],
  ['fails', { code: 'E1' }, 500, { code: 'E1' }],
])('says so when the bank %s a decline', async (_, answer, status, outcome) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const decline = started(
    answer,
    status,
  ).notifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult('c', 'no');
  expect(await firstValueFrom(decline).catch((error: unknown) => error)).toEqual(outcome);
});

it.each([
  [{ rs: { success: true, rsData: { policy: 1 } } }, { policy: 1 }],
  [{ rs: { success: false } }, false],
])('reads the policy from %j', async (answer, policy) => {
  expect(await firstValueFrom(started(answer).getInsuranceDetails('a'))).toEqual(policy);
});

it('has no policy while the bank is out of reach', async () => {
  const app = started({});
  server.mockRejectedValue(new TypeError('offline'));
  expect(await lastValueFrom(app.getInsuranceDetails('a'), { defaultValue: 'none' })).toBe('none');
});

it('takes up what the legacy pages tell it', () => {
  const keys = { eid: '1', publicKeyMod: 'ab', publicKeyExp: '10001' };
  vi.stubGlobal('KT', { getE2EData: () => keys });
  const store = TestBed.inject(AppStore);
  store._setCustomerProfile({ customerID: '1' });
  TestBed.inject(LegacyNewsService).listen();

  const tell = (news: LegacyNews) => sendPageEvent(document, 'container:KTCommunication', news);
  tell({ type: 'lumoraDeeplinkFromKT', deepLinkKey: 'WATCHLIST', stock: '5' });
  tell({ type: 'updateKTE2EDetails' });
  sendPageEvent(document, 'r47:KTSessionExpired');
  expect(TestBed.inject(DeeplinkService).getSelectedRule()).toEqual({
    key: 'WATCHLIST',
    params: { params: { stock: '5' } },
  });
  expect(store.getE2EData()).toEqual(keys);
  expect(store.getCustomerProfile()).toBeUndefined();
});
