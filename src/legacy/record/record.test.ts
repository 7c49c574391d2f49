import { expect, it, vi } from 'vitest';
import { loadRecord } from '../testing/record';
import { createRecord } from './create-record';
import { extendRecord, KT } from './record';

it('puts the record on the page, whoever asks first', () => {
  expect(createRecord(window)).toBe(KT);
  expect(window).toHaveProperty('KT', KT);
});

it('gives every key its accessor', () => {
  const dobMax = { dobMaxDay: '1' };
  loadRecord({
    contextRoot: 'RUJQW',
    appRatingRules: { days: '90' },
    DisagreePopUP: 'Sorry',
    InvalidAmountLbll: 'Too much',
    videoUrlThin: '/video',
    charset: 'old',
    dobMax,
  });
  expect(KT.getContextRoot()).toBe('RUJQW');
  expect(KT.getappRatingRules()).toEqual({ days: '90' });
  expect(KT.DisagreePopUP()).toBe('Sorry');
  expect(KT.InvalidAmountLbl()).toBe('Too much');
  expect([KT.getVideoUrl(), KT.getVideoUrlThin()]).toEqual(['/video', '/video']);
  expect(KT.getCharset()).toBeUndefined();
  expect(KT.getDobMaxValues()).toBe(dobMax);
  expect(KT.getStateActionUrl()).toBe('/RUJQW/WJQ/csapp/statemap.action');
});

it('takes a flag for what it says, also as a text', () => {
  loadRecord({
    isWindowsWrapper: 'false',
    emptyField: 'true',
    globalMasking: { maskingChar: '*', isRequired: 'false' },
  });
  expect([KT.getIsWindowsWrapper(), KT.getEmptyField()]).toEqual([false, true]);
  expect(KT.globalMasking()).toEqual({ maskingChar: '*', isRequired: false });
});

it('takes new values for what the pages learn later', () => {
  loadRecord({ appVersionToggle: 'false', moduleNames: ['EPP'] });
  const { getAppVersionToggle, getModuleNames } = KT;
  KT.setAppVersionToggle('true');
  KT.setModuleNames([]);
  expect([getAppVersionToggle(), getModuleNames()]).toEqual(['true', []]);
});

it.each([
  ['?bizCode=VURIR&locale=en', 'RUMBK'],
  ['?from=xDEVARx', 'DEVAR'],
  ['?bizCode=BHMBK&from=DEVAR', 'DEVAR'],
  ['?bizCode=UKMBK', 'VOROZ'],
])('finds the market of %s', (query, market) => {
  loadRecord({}, query);
  expect(KT.bizCode).toBe(market);
});

it.each([
  ['{ "16": "4-4-4-4" }', { '16': '4-4-4-4' }],
  ['["4-4-4-4"]', {}],
  ['{ 16', {}],
  [undefined, {}],
])('reads the card patterns %j', (cardPatterns, patterns) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  loadRecord({ cardPatterns });
  expect(KT.getCardPatterns()).toEqual(patterns);
});

it('clears the profile although the legacy side fails to end its session', () => {
  loadRecord();
  sessionStorage.setItem('cProfile', '{}');
  const sessionExpired = vi.fn(() => {
    throw new Error('no page');
  });
  Object.assign(KT, { getR47Flow: () => ({ sessionExpired }) });
  KT.clearSessionInR47();
  expect(sessionExpired).toHaveBeenCalledOnce();
  expect(sessionStorage.getItem('cProfile')).toBeNull();
});

it('lets several modules fill one namespace, and leaves it the object that it is', () => {
  const browserFunc = { currentHashValue: '', setHashValue: vi.fn() };
  extendRecord({ browserFunc });
  extendRecord({ browserFunc: { currentHashValue: 'signon' } });
  expect(KT.browserFunc).toBe(browserFunc);
  expect(browserFunc).toEqual({ currentHashValue: 'signon', setHashValue: browserFunc.setHashValue });
});
