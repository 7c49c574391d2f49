import { expect, it, vi } from 'vitest';
import { recordPhone } from '../testing/phone';
import { members } from './content';

it('lets the legacy pages go on whatever becomes of the signing rule', () => {
  const transferTransmitEnabledFlag = vi.fn();
  Object.assign(globalThis, { KT: { mfa: { transferTransmitEnabledFlag } } });
  const asked = recordPhone();
  members.identityServiceKTGetTransmitSigningRule();
  asked[0]?.success?.('Y');
  asked[0]?.success?.('y');
  asked[0]?.error?.('lost');
  expect(transferTransmitEnabledFlag.mock.calls).toEqual([[true], [false], [false]]);
});
