import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { globals } from '#bridge/operations';
import { type Asked, recordPhone } from '#bridge/testing/phone';
import { KT } from '../../record/record';
import { phone } from './phone';

let asked: Asked[];

beforeEach(() => {
  vi.useFakeTimers();
  asked = recordPhone();
  Object.assign(globalThis, globals);
  Object.assign(KT, { getIsWindowsWrapper: () => false });
});
afterEach(() => vi.useRealTimers());

it('gives up on a silent phone, and never takes a late answer for that to another question', async () => {
  const first = expect(phone.encryptSecret(',a', '1234')).rejects.toThrow('does not answer');
  await vi.advanceTimersByTimeAsync(10_000);
  await first;
  const second = phone.encryptSecret(',a', '5678');
  asked[0]?.success?.('encrypted 1234');
  asked[1]?.success?.({ ivNumber: '', encrytedvalue: 'encrypted 5678' });
  await expect(second).resolves.toBe('encrypted 5678');
});

it.each([
  ['', 'encrypted nothing'],
  [undefined, 'refuses: lost'],
])('fails with %j', async (answer, message) => {
  const form = phone.encryptForm('a=1');
  if (answer === undefined) asked[0]?.error?.('lost');
  else asked[0]?.success?.(answer);
  await expect(form).rejects.toThrow(message);
});
