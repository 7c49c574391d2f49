/*
 * Checks the argument lists that reach the phone for apps and partners, and that the answer to a
 * shared payment finds its receiver.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type Asked, recordPhone } from '../testing/phone';
import { globals, members } from './hand-offs';

let asked: Asked[];
beforeEach(() => {
  asked = recordPhone();
});
afterEach(() => vi.unstubAllGlobals());

const callback = () => {};

it('marks a request that wants an answer, and fills in what the partner expects', () => {
  members.navigateToExternalApp({ app: 'maps' });
  members.navigateToExternalAppWithCallback({ app: 'maps' }, callback);
  members.talvaneBookAppointmentAndCallBack(callback);
  members.captureAngleFreeTradelink(null, callback);
  // A given request is sent as it is: the missing fields are not filled in from the default, which
  // stands in for null as a whole.
  members.captureAngleFreeTradelink({ timeout: 60 }, callback);
  expect(asked.map(({ args }) => args)).toEqual([
    [{ app: 'maps' }],
    [{ app: 'maps' }, true],
    [null, true],
    [{ hkIDCardVersion: 'HKID2018', flowType: 'HKID', timeout: 240, maximumRetry: 3 }],
    [{ timeout: 60 }],
  ]);
});

it('tells the confirmation screen that a payment was shared, where the page has one', () => {
  globals.shareTransaction();
  expect(() => asked[0]?.success?.('shared')).not.toThrow();
  const saveConfirmScreenCallback = vi.fn();
  // Set only after the question was asked: the receiver is looked up when the answer comes, so the
  // same question can now reach it.
  vi.stubGlobal('saveConfirmScreenCallback', saveConfirmScreenCallback);
  asked[0]?.success?.('shared');
  expect(saveConfirmScreenCallback.mock.calls).toEqual([['shared']]);
});
