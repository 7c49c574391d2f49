import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { globals } from '#bridge/operations';
import { type Asked, recordPhone } from '#bridge/testing/phone';
import { KT } from '../../record/record';
import { record } from './crypto';
import { phone } from './phone';

let asked: Asked[];

beforeEach(() => {
  vi.useFakeTimers();
  asked = recordPhone();
  Object.assign(globalThis, globals);
  Object.assign(KT, record, { getIsWindowsWrapper: () => false });
});
afterEach(() => vi.useRealTimers());

it('asks one thing at a time, so that each answer finds its question', async () => {
  const pin = phone.encryptSecret(',a', '1234');
  const password = phone.encryptSecret(',b', 'secret');
  expect(asked).toHaveLength(1);
  asked[0]?.success?.('encrypted PIN');
  asked[1]?.success?.('encrypted password');
  await expect(Promise.all([pin, password])).resolves.toEqual(['encrypted PIN', 'encrypted password']);
});

it('gives up on a silent phone, and never takes a late answer for another', async () => {
  const outcomes = Promise.allSettled([
    phone.encryptSecret(',a', '1234'),
    phone.encryptSecret(',a', '5678'),
    phone.encryptForm('a=1'),
  ]);
  await vi.advanceTimersByTimeAsync(10_000);
  asked[0]?.success?.('encrypted 1234');
  asked[1]?.success?.('encrypted form');
  await expect(outcomes).resolves.toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
    { value: 'encrypted form' },
  ]);
  expect(asked).toHaveLength(2);
});
