// @vitest-environment node
import { afterEach, expect, it, vi } from 'vitest';
import { marketNamed } from '../markets';
import { openCustomers } from './customers';
import { mandatesOf, stateOf } from './mandates';

afterEach(() => void vi.useRealTimers());

it("begins a direct debit on the day after the payee's bank was asked", () => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:00') });
  const market = marketNamed('HK');
  const customer = openCustomers(market).find(({ userId }) => userId === 'demo')!;
  const internet = mandatesOf({ customer, market }).find(
    ({ creditor }) => creditor.name === 'Bluebell Internet',
  )!;
  expect(stateOf(internet)).toBe('checked');
  vi.setSystemTime(new Date('2026-03-03T12:00'));
  expect(stateOf(internet)).toBe('active');
});
