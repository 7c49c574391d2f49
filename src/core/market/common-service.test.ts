import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { PHONE } from '#core/device/phone';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { startApp } from '#core/testing/screen';
import { CommonService } from './common-service';
import { ErrorNotices } from './error-notices';
import { RuleService } from './rule-service';

/**
 * Merges keys into the rules' type for the compiler alone; the values are set in the test that
 * reads them.
 */
declare module './rule-service' {
  interface FeatureRules {
    isSetEntryPoint: boolean;
    securedPages: readonly string[];
    toString: unknown;
  }
}

afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
});

const silence = () => vi.spyOn(console, 'error').mockImplementation(() => {});

it('runs legacy functions by their path, and a chained one on the result', () => {
  const calls: unknown[] = [];
  // Both functions write to `calls`, so its order shows that the chained one ran on the object
  // that `getR47Flow` returned. The second signature starts with `win.`, which the stub does not
  // have: the path still has to lead to `KT`.
  vi.stubGlobal('KT', {
    sessionTimer: { sessionTimeoutOpts: (action: string) => calls.push(action) },
    getR47Flow: () => ({ disableKTSessionTimeout: () => calls.push('disabled') }),
  });
  const common = TestBed.inject(CommonService);
  common.executeKTAndReturnVoid({ signature: 'KT.sessionTimer.sessionTimeoutOpts', args: ['destroy'] });
  common.executeKTAndReturnVoid({
    signature: 'win.KT.getR47Flow',
    chain: { signature: 'disableKTSessionTimeout' },
  });
  expect(calls).toEqual(['destroy', 'disabled']);
});

// In turn: no `KT` at all, a missing step in the path, an inherited member, and a function that
// itself throws. The third would reach `Function`, which makes code out of the text it is given,
// here "return 1"; it has to be refused like a missing one. Each case ends in one logged error and
// no exception.
it.each([
  [undefined, 'KT.globalNav.goToSignonPage'],
  [{}, 'KT.globalNav.goToSignonPage'],
  [{ globalNav: () => 0 }, 'KT.globalNav.constructor'],
  [{ fail: () => JSON.parse('{') }, 'KT.fail'],
])('goes on when the legacy pages (%o) can not run %s', (record, signature) => {
  const log = silence();
  vi.stubGlobal('KT', record);
  TestBed.inject(CommonService).executeKTAndReturnVoid({ signature, args: ['return 1'] });
  expect(log).toHaveBeenCalledOnce();
});

it('reads a rule that the market lacks as false', () => {
  TestBed.inject(RuleService).featureRules = { isSetEntryPoint: true, securedPages: ['a'] };
  const common = TestBed.inject(CommonService);
  expect(common.getFeatureRuleByKey('isSetEntryPoint')).toBe(true);
  expect(common.getFeatureRuleByKey('securedPages')).toEqual(['a']);
  // The market has no such rule, but its rules object inherits a `toString`. Reading it without an
  // own-property check would give a function, which counts as true.
  expect(common.getFeatureRuleByKey('toString')).toBe(false);
});

// The query's language wins over the last used one, which in turn fills in where the query has
// none. In the last row neither value of the query is accepted and nothing is stored, so the
// defaults `en` and `RU` remain.
it.each([
  ['locale=zh&bizCode=HKJQW', 'th', 'zh', 'HK'],
  ['bizCode=VOROZ', 'th', 'th', 'UK'],
  ['locale=../secret&bizCode=..', null, 'en', 'RU'],
])('takes market and language from "%s", last used %s', (query, lastUsed, locale, country) => {
  // Stored before the service is created, so the value is there whenever the service reads it.
  if (lastUsed) localStorage.setItem('USER_LOCALE', lastUsed);
  TestBed.inject(AppStore).setValue('INITIAL_SEARCH_PARAMS', new URLSearchParams(query));
  const common = TestBed.inject(CommonService);
  common.setBizInformation(common.translateBizCode());
  common.initLocale();
  expect([common.getCurrentLocale(), common.countryCode]).toEqual([locale, country]);
});

// Unjoined, exactly one space follows the market, even where the name brings its own; joined, the
// name follows directly.
it.each([
  ['MobileApp|Lumora|Help', false, 'HK MobileApp|Lumora|Help'],
  [' MobileApp|Lumora|Help', false, 'HK MobileApp|Lumora|Help'],
  [':KESL:Lumora', true, 'HK:KESL:Lumora'],
])('puts the market before "%s"', (name, joined, full) => {
  const common = TestBed.inject(CommonService);
  common.setBizInformation({ bizCode: 'HKJQW', bizCountryCode: 'HK' });
  expect(common.withCountryCode(name, joined)).toBe(full);
});

// The middle row has a phone that does not say `isCoreApp`, and still counts as hybrid; only the
// absence of a phone makes it a browser.
it.each([
  { isQJVFlow: true, phone: { nativeValues: { isCoreApp: true } }, source: 'QJV_NATIVE' },
  { isQJVFlow: false, phone: { nativeValues: {} }, source: 'CO_HYBRID' },
  { isQJVFlow: false, phone: undefined, source: 'CO_BROWSER' },
])('runs as $source', ({ isQJVFlow, phone, source }) => {
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
  TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ globalConfig: { isQJVFlow } }));
  expect(TestBed.inject(CommonService).appSource).toBe(source);
});

it('keeps the push token that the phone gets', async () => {
  const phone = { r47registerPush: () => of('token') };
  TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
  // Subscribes and waits for the first value, so the store is read only after the token has come
  // through.
  await firstValueFrom(TestBed.inject(CommonService).registerPushNotification());
  expect(TestBed.inject(AppStore).getCustStore('PN.DeviceToken')).toBe('token');
});

describe('a document', () => {
  const docUrl = 'https://bank.example/terms.pdf';
  const terms = { docTitle: 'Terms', docUrl };
  // Both viewers get these four texts in this order, after arguments of their own. Only "Sure?"
  // comes from the call below; the title and "Cancel" are the service's.
  const note = ['Please Note', 'Sure?', 'OK', 'Cancel'];

  it.each([
    {
      platformId: 'android',
      call: 'openPDF',
      given: [docUrl, 'Terms', 'Progress', 'Download Complete', 'Download Error', 'true', ...note],
    },
    {
      platformId: 'ios',
      call: 'openEstatementWithDownload',
      given: ['Terms', docUrl, 'YES', 'YES', ...note],
    },
  ])('opens in the viewer of $platformId', ({ platformId, call, given }) => {
    const show = vi.fn<(...given: string[]) => void>();
    // The phone has only the method of its platform, so a call of the other viewer would fail. The
    // two also take title and address in opposite order.
    const phone = { nativeValues: { platformId }, [call]: show };
    TestBed.configureTestingModule({ providers: [{ provide: PHONE, useValue: phone }] });
    TestBed.inject(CommonService).openPDF(terms, { noteText: 'Sure?', noteOk: '' });
    // Compares the leading arguments only; a viewer may be given more after them.
    expect(show.mock.lastCall?.slice(0, given.length)).toEqual(given);
  });

  it('opens in a window of the browser', () => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    startApp();
    const common = TestBed.inject(CommonService);
    common.openPDF(terms);
    expect(open.mock.lastCall?.[0]).toBe(docUrl);
    // A bare file name is no full address, so it is looked up among the server's documents under
    // `pdf/`.
    common.openPDF({ ...terms, docUrl: 'Terms-EN.pdf' });
    expect(open.mock.lastCall?.[0]).toBe(common.getServerAsset('pdf/Terms-EN.pdf'));
  });

  // A script address, one without TLS and one that can't be parsed, for which `new URL` would
  // throw. All end alike: the viewer is not called, and the customer gets a single notice.
  it.each(['javascript:x', 'http://bank.example/terms.pdf', 'https://['])('stays closed at %s', (address) => {
    const openPDF = vi.fn();
    TestBed.configureTestingModule({
      providers: [{ provide: PHONE, useValue: { nativeValues: { platformId: 'android' }, openPDF } }],
    });
    const notices = vi.fn();
    // Listening starts before the call, so that a notice sent during it is counted.
    TestBed.inject(ErrorNotices).errors.subscribe(notices);
    TestBed.inject(CommonService).openPDF({ ...terms, docUrl: address });
    expect(openPDF).not.toHaveBeenCalled();
    expect(notices).toHaveBeenCalledExactlyOnceWith({ about: 'Document' });
  });
});
