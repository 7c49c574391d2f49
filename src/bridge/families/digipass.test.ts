import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { settings } from '#base/settings';
import { type Asked, recordPhone } from '../testing/phone';
import { digipass } from './digipass';

let asked: Asked[];
/** What the legacy pages heard, with the name of the receiver. */
let heard: unknown[][];

beforeEach(() => {
  asked = recordPhone();
  heard = [];
  const receivers = (...names: string[]) =>
    Object.fromEntries(names.map((name) => [name, (...values: unknown[]) => heard.push([name, ...values])]));
  Object.assign(globalThis, {
    KT: {
      digipass: receivers(
        'activationNativeCallBack',
        'genOtpTransSigonCallback',
        'genOtpTransSignonErrCallback',
        'generatedOTPNativeCallback',
        'removeVascoDetailsCallback',
        'removeVascoDetailsReminderCB',
      ),
      mfa: receivers('otpGenerateSuccess', 'otpGenerateFailure'),
    },
  });
});

const calls = () => asked.map(({ name, args }) => [name, ...args]);

it('has the phone decrypt an activation password of 15 characters, but none of 14', () => {
  const key = { encryptedClientPublicKeyAndNonce: 'key', clientInitialVector: 'iv' };
  digipass.callInitializeProtocalNativeCall('p'.repeat(14), 'demo');
  asked[0]?.success?.(key);
  digipass.callInitializeProtocalNativeCall('p'.repeat(15), 'demo');
  asked[1]?.success?.({ activationPassword: 'clear', userId: 'DEMO' });
  asked[2]?.error?.('E7');
  asked[1]?.error?.('E8');
  expect(calls()).toEqual([
    ['VascoPlugin.initializeProtocol', 'p'.repeat(14), 'demo'],
    ['RSAPlugin.decryptActPass', 'p'.repeat(15), 'demo'],
    ['VascoPlugin.initializeProtocol', 'clear', 'DEMO'],
  ]);
  expect(heard).toEqual([
    ['activationNativeCallBack', 'key', 'iv'],
    ['activationNativeCallBack', null, null, 'E7'],
    ['activationNativeCallBack', null, null, 'NRT265'],
  ]);
});

it('tells the container of either failure', () => {
  const [succeed, fail] = [vi.fn(), vi.fn()];
  digipass.r47CallInitializeProtocalNativeCall('p'.repeat(15), 'demo', succeed, fail);
  asked[0]?.error?.('E8');
  asked[0]?.success?.({ activationPassword: 'clear', userId: 'demo' });
  asked[1]?.error?.('E7');
  expect([succeed.mock.calls, fail.mock.calls]).toEqual([[], [['E8'], ['E7']]]);
});

describe('a missing unlock code', () => {
  afterEach(() => void Object.assign(settings.softToken, { defaultUnlockCode: '' }));

  it.each([undefined, null, '', 'null'])('(%j) gives way to the one of the deployment', (unlockCode) => {
    Object.assign(settings.softToken, { defaultUnlockCode: 'secret' });
    digipass.callVascoGenerateOtp(unlockCode);
    expect(calls()).toEqual([['VascoPlugin.generateVascoOTP', 'secret', '']]);
  });

  it('is a failure where the deployment has none', () => {
    digipass.callVascoGenerateOtp(undefined);
    expect(asked).toEqual([]);
    expect(heard).toEqual([['generatedOTPNativeCallback', 'error', 'error']]);
  });
});

it.each([
  [undefined, 'NA', 'genOtpTransSigonCallback', 'genOtpTransSignonErrCallback'],
  ['', '', 'otpGenerateSuccess', 'otpGenerateFailure'],
  ['123987', '123987', 'otpGenerateSuccess', 'otpGenerateFailure'],
])('signs a transaction with the unlock code %j', (unlockCode, sent, onSuccess, onFailure) => {
  digipass.callVascoGenerateOtpForTransactionSignOn('4711', unlockCode);
  asked[0]?.success?.('000123');
  asked[0]?.error?.({ msg: 'Locked', errCode: 'E9' });
  expect(calls()).toEqual([['VascoPlugin.callVascoGenerateOtpTrans', '4711', sent]]);
  expect(heard).toEqual([
    [onSuccess, '000123'],
    [onFailure, 'E9'],
  ]);
});

it.each([
  [undefined, 'true', 'removeVascoDetailsCallback'],
  ['false', 'false', 'removeVascoDetailsReminderCB'],
])('removes the token with the flag %j', (flag, sent, receiver) => {
  digipass.removeVascoDetails(flag);
  asked[0]?.success?.('OK');
  expect([calls(), heard]).toEqual([[['VascoPlugin.deleteVascoDetails', sent]], [[receiver]]]);
});
