/*
 * Checks what the certificate operations send to the phone, and how a signature comes back to a
 * legacy page. The table calls operations from both globals and members and compares the arguments
 * of the request each one makes. Every test starts with an empty list of requests.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { type Applicant, globals, members } from './certificate';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});

/**
 * The fields stand in reverse, so the expected '1' to '8' shows that the order comes from the
 * code's own list and not from the object.
 */
const applicant: Applicant = {
  subcriberIdentity: '8',
  encryptedKey: '7',
  deviceID: '6',
  phoneNumber: '5',
  idNumber: '4',
  idType: '3',
  cusName: '2',
  flag: '1',
};
const pinScreen = { headerText: 'Enter CFCA PIN To Proceed', pinFieldText: 'Enter CFCA PIN' };

it.each<[string, () => void, unknown[]]>([
  ['the applicant', () => members.initializeCFCA(applicant), ['1', '2', '3', '4', '5', '6', '7', '8']],
  ['a registration without a flag', () => members.CFCACMRStatus('x'), ['x', 'NA']],
  ['a registration with one', () => globals.CFCACMRStatus('x', 'Y'), ['x', 'Y']],
  ['the usual texts', () => globals.showCNIbpsCfca(), [pinScreen]],
  ['the usual texts, too', () => members.showCNIbpsCfca(undefined, () => {}), [pinScreen]],
  ['no keyboard', () => globals.removeCFCAKeyboard(() => {}), []],
])('sends %s', (_, call, args) => {
  call();
  // An array must match in length too, so a second request would fail the test.
  expect(asked).toMatchObject([{ args }]);
});

it('marks the record of design-system pages, and only theirs', () => {
  // Two equal but separate objects, since marking one changes it in place.
  const [legacy, own] = [{ a: 1 }, { a: 1 }];
  globals.pntVerifyNativeScreen(legacy);
  members.pntVerifyNativeScreen(own, 'flag');
  expect(asked.map(({ args }) => args)).toEqual([[{ a: 1 }], [{ a: 1, entryPoint: 'LUMORA' }]]);
  // The phone gets the caller's own object, not a marked copy.
  expect(asked[1]?.args[0]).toBe(own);
});

it('unpacks the answer for legacy pages', () => {
  const CFCATxnSigningCallback = vi.fn();
  Object.assign(globalThis, { KT: { eSign: { CFCATxnSigningCallback } } });
  globals.CFCATxnSigningNative('a', 'b');
  asked[0]?.success?.({ signature: 'signed', err: '' });
  expect(CFCATxnSigningCallback.mock.calls).toEqual([['signed', '']]);
});
