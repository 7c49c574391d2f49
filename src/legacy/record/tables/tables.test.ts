import { expect, it, vi } from 'vitest';
import type { Downloaded } from '../slot';
import { installTables, type Tables } from './tables';

function build(downloaded: Downloaded = {}): Tables {
  const record = {};
  installTables(record, downloaded);
  return record as Tables;
}

it.each([
  ['wrongFailureMessage', 'wrongFailureMessage', '', 'built in'],
  ['wrongFailureMessage', 'wrongFailureMessage', {}, 'downloaded'],
  ['FallBackMfaContent', 'getFallBackMfaContent', { ZipCodeLabel: 'Zip' }, 'downloaded'],
  ['pageHeaderLocationSearch', 'getpageHeaderLocationSearch', undefined, 'built in'],
  ['locationBranchContentForT58', 'getlocationBranchContentForT58', null, 'downloaded'],
  ['pnttConfig', 'getPnttConfig', '', 'downloaded'],
  ['RuleValues', 'getSignonRules', { uidRules: {} }, 'built in'],
  ['signonLinks', 'getSignonLinks', {}, 'built in'],
  ['appUpgradeMsg', 'getAppUpgradeMsg', 'Later', 'built in'],
  ['getIsDigipassSupportedEnv', 'getIsDigiPassSupported', { isDigiPassSupported: 'false' }, 'built in'],
  [
    'getIsDigipassSupportedEnv',
    'getIsDigiPassSupported',
    { isDigiPassSupported: 'false', digipassAuthenticatioInfo: '' },
    'downloaded',
  ],
] as const)('with %s downloaded, %s of %j is %s', (key, accessor, value, winner) => {
  const expected = winner === 'downloaded' ? value : build()[accessor]();
  expect(build({ [key]: value })[accessor]()).toEqual(expected);
});

it('shares what it holds and builds anew what callers may change', () => {
  const record = build();
  expect(record.getisWelcomeMsgReq()).toBe(record.getSignonRules());
  record.getLBORules().isLBORequired = 'false';
  expect(record.getLBORules().isLBORequired).toBe('true');
});

it('looks up launch rules and the modules of deep links', () => {
  const record = build();
  expect(record.getPreSignonRule('sessionRules', 'sessionExpireTime')).toBe(300);
  expect(record.getDeeplinkModuleSignonText('EPP')).toBe('');
  expect(record.getDeeplinkModuleSignonText('constructor')).toBeUndefined();
});

it.each([
  ['Mozilla/5.0 (Linux; Android 15)', 'ENABLE Android Finger Print?'],
  ['Mozilla/5.0 (X11; Linux x86_64)', 'Enable Touch ID sensor?'],
])('words biometric sign-on for %s', (userAgent, question) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
  const texts = build({ tidContentKT: { VAZTouchID_OK: 'Fine' } }).tidContent.getContent();
  expect(texts).toMatchObject({ VAZTouchID_ETI: question, VAZTouchID_OK: 'Fine' });
});
