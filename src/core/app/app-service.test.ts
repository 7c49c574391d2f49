/*
 * Exercises the app's start and the services behind `AppService` with the network and the phone
 * replaced: `fetch` is a mock, and `PHONE` or `BridgeService` is provided where a test needs it.
 * Tests of bank requests go through `started`, which sets the server's answer, runs
 * `initServiceConfig` and only then hands out the service. Others inject a single concern, such as
 * `SessionWarning` or `LegacyNewsService`, and read the outcome from the shared `AppStore` or from
 * a stream of notifications.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { type LegacyNews, sendPageEvent } from '#base/page-events';
import { BridgeService } from '#core/bridge/bridge-service';
import { ServiceConfigService } from '#core/calls/service-config';
import { CommonService } from '#core/market/common-service';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { PHONE } from '#core/device/phone';
import { SessionService } from '#core/session/session-service';
import { NotificationService } from '#core/step-up/notification-service';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { AppService } from './app-service';
import { LegacyNewsService } from './legacy-news';
import { SessionWarning } from './session-warning';
import { StartUp } from './start-up';

const server = vi.fn<typeof fetch>();

beforeEach(() => {
  // One case below stores a developer flag, which would otherwise still be there when later tests
  // start the app.
  localStorage.clear();
  vi.stubGlobal('fetch', server);
});

/** The service once it knows its addresses, and a server that answers all it asks. */
function started(answer: object, status = 200): AppService {
  // The body of a `Response` can be read only once, so each request gets a new one.
  server.mockImplementation(() => Promise.resolve(Response.json(answer, { status })));
  TestBed.inject(StartUp).initServiceConfig(null, null);
  return TestBed.inject(AppService);
}

it.each([
  { ruleVersion: 'V2', thick: 'true', developer: '', version: 'v2', browser: false },
  { ruleVersion: 'v2', thick: 'false', developer: '', version: 'v1', browser: true },
  { ruleVersion: null, thick: null, developer: 'false', version: 'v2', browser: true },
])('finds the services for $ruleVersion, $thick, "$developer"', (start) => {
  if (start.developer) localStorage.setItem('zorv_containerDeveloperMode', start.developer);
  // The flag has to be stored before this call, which settles the addresses. The version is
  // matched whatever its case ("V2" gives v2), yet the second row passes "v2" and still expects
  // v1, with `thick` at "false".
  TestBed.inject(StartUp).initServiceConfig(start.ruleVersion, start.thick);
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
  // The promise resolves after a 503 as well; the rule then reads false instead of missing.
  await TestBed.inject(AppService).setup();
  expect(TestBed.inject(CommonService).getFeatureRuleByKey('serverLog')).toBe(rule);
  expect(TestBed.inject(AppStore).getCustStore('keepalive')).toBeGreaterThan(0);
});

it('learns from the phone who it is and which environment it belongs to', async () => {
  const phone = { nativeValues: {}, initKeyboard: () => {}, setSoftInputModeAdjustNothing: () => {} };
  const bridge = {
    containerLoaded: () => {},
    getDeviceIdInfo: () => of({ deviceId: 'd1' }),
    getEnvironmentName: () => of('UAT2'),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: PHONE, useValue: phone },
      { provide: BridgeService, useValue: bridge },
    ],
  });
  server.mockResolvedValue(Response.json({}));
  await TestBed.inject(AppService).setup();
  const store = TestBed.inject(AppStore);
  expect([store.getCustStore('deviceID'), store.getCustStore('envName')]).toEqual(['d1', 'UAT2']);
});

it('takes only the boolean true for maintenance', async () => {
  // The text "true" must not close the app, while the boolean beside it counts. Messages that the
  // document lacks come out as empty strings, not undefined.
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

// The outcome is the text "true" or "false", not a boolean. Only an explicit `success: false`
// counts as a refusal, so an answer without `rs` passes as accepted. A failed call gives the body
// that the bank sent.
it.each([
  ['accepts', { rs: { success: true } }, 200, 'true'],
  ['refuses', { rs: { success: false } }, 200, 'false'],
  ['says nothing more of', { at: 'noon' }, 200, 'true'],
  ['fails', { code: 'E1' }, 500, { code: 'E1' }],
])('says so when the bank %s a decline', async (_, answer, status, outcome) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const decline = started(
    answer,
    status,
  ).notifyPaymentOrderProcedureAuthorizeIncomingTransactionDeclineResult('c', 'no');
  // A rejection is turned into a plain value, so that one comparison serves successes and
  // failures.
  expect(await firstValueFrom(decline).catch((error: unknown) => error)).toEqual(outcome);
});

// The bank may send the policy number as a number; screens get it as text, here 1 as "1".
it.each([
  [{ rs: { success: true, rsData: { policyNumber: 1 } } }, { policyNumber: '1' }],
  [{ rs: { success: false } }, false],
])('reads the policy from %j', async (answer, policy) => {
  expect(await firstValueFrom(started(answer).getInsuranceDetails('a'))).toEqual(policy);
});

it('has no policy while the bank is out of reach', async () => {
  const app = started({});
  // Has to follow `started`, which sets an answering server of its own.
  server.mockRejectedValue(new TypeError('offline'));
  // The stream must complete without a value: only then does the default come. An error in it
  // would reject here and fail the test.
  expect(await lastValueFrom(app.getInsuranceDetails('a'), { defaultValue: 'none' })).toBe('none');
});

it('takes up what the legacy pages tell it', () => {
  const keys = { eid: '1', publicKeyMod: 'ab', publicKeyExp: '10001' };
  vi.stubGlobal('KT', { getE2EData: () => keys, containerSwitch: { switchToContainerView: () => {} } });
  const store = TestBed.inject(AppStore);
  // The profile and the touch flag are set only so that the expiry at the end has something to
  // clear.
  store._setCustomerProfile({ customerID: '1' });
  const session = TestBed.inject(SessionService);
  session.isTouchIdCustomer = true;
  TestBed.inject(LegacyNewsService).listen();

  const tell = (news: LegacyNews) => sendPageEvent(document, 'container:KTCommunication', news);
  tell({ type: 'lumoraDeeplinkFromKT', deepLinkKey: 'WATCHLIST', stock: '5' });
  // The news carries no keys. They are fetched from `KT.getE2EData()` when it arrives.
  tell({ type: 'updateKTE2EDetails' });
  expect(TestBed.inject(DeeplinkService).getSelectedRule()).toEqual({
    key: 'WATCHLIST',
    params: { params: { stock: '5' } },
  });
  expect(store.getE2EData()).toEqual(keys);
  sendPageEvent(document, 'r47:KTSessionExpired');
  expect(store.getCustomerProfile()).toBeUndefined();
  expect(session.isTouchIdCustomer).toBe(false);
});

it('warns once before the session ends, counted from the last start', () => {
  vi.useFakeTimers();
  const getSessionServiceConfig = () => ({ timeout: { customer: 90_000 } });
  // Overrides must come before the first `inject`, since the test bed takes none once it has built
  // its injector.
  TestBed.overrideProvider(ServiceConfigService, { useValue: { getSessionServiceConfig } });
  const heard: number[] = [];
  TestBed.inject(NotificationService).notificationObservable.subscribe(({ code }) => heard.push(code));
  // The second start comes 29,999 ms after the first, and both rounds must stay silent. The final
  // step reaches 119,999 ms after the second start, well past the session's 90,000. A single
  // notice by then means the first start left no timer of its own behind.
  for (let start = 0; start < 2; start++) {
    TestBed.inject(SessionWarning).start();
    vi.advanceTimersByTime(29_999);
    expect(heard).toEqual([]);
  }
  vi.advanceTimersByTime(90_000);
  expect(heard).toEqual([2460]);
  vi.useRealTimers();
});

it('adds the style sheet for enlarged screens once, after a failure too', async () => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  const sheets = () => document.querySelectorAll('style#custom-scale-sheet');
  const app = TestBed.inject(AppService);
  server.mockResolvedValueOnce(new Response('', { status: 404 }));
  app.appendScaleSheet();
  // `appendScaleSheet` returns nothing to wait for, so the logged error is the only sign that the
  // attempt has ended.
  await vi.waitFor(() => expect(log).toHaveBeenCalledOnce());
  expect(sheets()).toHaveLength(0);

  server.mockImplementation(() => Promise.resolve(new Response('html { zoom: 1.2 }')));
  // The second call comes while the first is still loading, and must not lead to a second sheet.
  app.appendScaleSheet();
  app.appendScaleSheet();
  await vi.waitFor(() => expect(sheets()).toHaveLength(1));
  // Forgets the calls so far but keeps the answer, so the last check sees only the request that a
  // further call might make.
  server.mockClear();
  app.appendScaleSheet();
  expect(server).not.toHaveBeenCalled();
});

it.each([
  { enabled: true, token: '', stored: ['token', 'false'] },
  { enabled: true, token: 'old', status: 'true', stored: ['old', 'true'] },
  { enabled: false, token: '', stored: [undefined, undefined] },
])('repairs the push registration: $enabled, "$token"', ({ enabled, token, status, stored }) => {
  // `of` answers synchronously, so the store can be read right after the call. "denied" is stored
  // as "false", while a token and a status that are already there stay as they are.
  const phone = { r47registerPush: () => of('token'), getPNPermissionDetails: () => of('denied') };
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
  const store = TestBed.inject(AppStore);
  store._setGlobalConfig(makeGlobalConfig({ globalConfig: { isPNEnable: enabled } }));
  store.addCustStore('PN.DeviceToken', token || null);
  store.addCustStore('PN.settingStatus', status);
  TestBed.inject(AppService).updateCustForPN();
  expect([store.getCustStore('PN.DeviceToken'), store.getCustStore('PN.settingStatus')]).toEqual(stored);
});
