/*
 * Exercises CommonService through the test injector: functions of a global KT object run by their
 * dotted path, feature rules, the choice of market and language, and the market put before a name.
 * What the service works on lies in globals, localStorage and the injected stores, so the tests
 * fill these before they ask.
 */
import { TestBed } from '@angular/core/testing';
import { afterEach, expect, it, vi } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { CommonService } from './common-service';
import { RuleService } from './rule-service';

// Without the clearing, the "th" stored for the second language row would still be there for the
// third, which expects "en".
afterEach(() => {
  TestBed.resetTestingModule();
  vi.unstubAllGlobals();
  localStorage.clear();
});

const silence = () => vi.spyOn(console, 'error').mockImplementation(() => {});

it('runs legacy functions by their path, and a chained one on the result', () => {
  const calls: unknown[] = [];
  vi.stubGlobal('KT', {
    sessionTimer: { sessionTimeoutOpts: (action: string) => calls.push(action) },
    getR47Flow: () => ({ disableKTSessionTimeout: () => calls.push('disabled') }),
  });
  const common = TestBed.inject(CommonService);
  common.executeKTAndReturnVoid({ signature: 'KT.sessionTimer.sessionTimeoutOpts', args: ['destroy'] });
  // The path may begin with "win." and still finds the stubbed KT. The chained name is looked up
  // on what getR47Flow returns, not on KT.
  common.executeKTAndReturnVoid({
    signature: 'win.KT.getR47Flow',
    chain: { signature: 'disableKTSessionTimeout' },
  });
  expect(calls).toEqual(['destroy', 'disabled']);
});

// In turn: no KT at all, a missing branch, an inherited member, and a function that throws by
// itself. "KT.globalNav.constructor" is JavaScript's Function, which would turn the argument
// "return 1" into a new function without any error, so the one logged error shows that it was
// refused.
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
  // Every plain object inherits toString, so a bare lookup by key would find a function here
  // instead of a missing rule.
  expect(common.getFeatureRuleByKey('toString')).toBe(false);
});

// A usable locale in the query beats the last one used; without one the last used counts. With
// neither, as for "../secret" and null, it is "en", and the code ".." ends as RU.
it.each([
  ['locale=zh&bizCode=HKJQW', 'th', 'zh', 'HK'],
  ['bizCode=VOROZ', 'th', 'th', 'UK'],
  ['locale=../secret&bizCode=..', null, 'en', 'RU'],
])('takes market and language from "%s", last used %s', (query, lastUsed, locale, country) => {
  if (lastUsed) localStorage.setItem('USER_LOCALE', lastUsed);
  TestBed.inject(AppStore).setValue('INITIAL_SEARCH_PARAMS', new URLSearchParams(query));
  const common = TestBed.inject(CommonService);
  common.setBizInformation(common.translateBizCode());
  common.initLocale();
  expect([common.getCurrentLocale(), common.countryCode]).toEqual([locale, country]);
});

// Unjoined names get exactly one space after the market, even if they begin with one; joined names
// follow it directly.
it.each([
  ['MobileApp|Lumora|Help', false, 'HK MobileApp|Lumora|Help'],
  [' MobileApp|Lumora|Help', false, 'HK MobileApp|Lumora|Help'],
  [':KESL:Lumora', true, 'HK:KESL:Lumora'],
])('puts the market before "%s"', (name, joined, full) => {
  const common = TestBed.inject(CommonService);
  common.setBizInformation({ bizCode: 'HKJQW', bizCountryCode: 'HK' });
  expect(common.withCountryCode(name, joined)).toBe(full);
});
