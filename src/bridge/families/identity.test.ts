import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, members, type SigningRequest } from './identity';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

it('stores a biometric user only with an id and a flag, and a token only when there is one', () => {
  globals.storeTouchIDUser('demo', false);
  globals.storeTouchIDUser('demo', true);
  globals.storeTouchIDUser('demo');
  globals.storeTouchIDUser('', true);
  globals.storeTouchIDItem('');
  expect(asked.map(({ args }) => args)).toEqual([
    ['demo', 'false'],
    ['demo', 'true'],
  ]);
});

const request: SigningRequest = ['scan_pay', 'transactionDetails', { transactionAmount: '12.50' }];

it.each([
  ['a token', 'success', { message: 'success', result: { token: 'jwt' } }, ['jwt', null]],
  ['a success without one', 'success', { message: 'success', result: { errorCode: 'E1' } }, [null, 'E1']],
  ['a refusal that says nothing', 'success', { message: 'declined' }, [null, null]],
  ['a failure of the phone', 'error', 'offline', [null, 'offline']],
  ['a failure without a word', 'error', undefined, [null, null]],
] as const)('tells the waiting page of %s', (_, outcome, answer, heard) => {
  const transferTransmitTSJWTToken = vi.fn();
  Object.assign(globalThis, { KT: { mfa: { transferTransmitTSJWTToken } } });
  members.identityServiceKTTransmitSigning(request);
  asked[0]?.[outcome]?.(answer);
  expect(asked).toMatchObject([{ name: 'IdentityServicePlugin.ktTransmitSigning', args: request }]);
  expect(transferTransmitTSJWTToken.mock.calls).toEqual([heard]);
});

it('answers the waiting payment when the phone cannot sign', () => {
  const proceedKTC3TransmitSigning = vi.fn();
  Object.assign(globalThis, { KT: { mfa: { proceedKTC3TransmitSigning } } });
  members.identityServiceKTC3TransmitSigning(request);
  asked[0]?.error?.('offline');
  expect(proceedKTC3TransmitSigning.mock.calls).toEqual([[{ message: 'failure' }]]);
});
