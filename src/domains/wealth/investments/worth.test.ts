/*
 * Checks that accounts get a common worth only when each has a balance and all share one currency.
 */
import { expect, it } from 'vitest';
import type { Account } from '#core/stores/customer-profile';
import { worthOf } from './worth';

/**
 * Without a balance value the list of balances is empty, which is how a case leaves a balance out.
 */
const holding = (currency: string, balanceValue?: string) =>
  ({
    currency,
    balInfo: balanceValue ? [{ balanceCurrency: currency, balanceValue }] : [],
  }) as Partial<Account>;

// The amounts 0.10 and 0.20 must give exactly 0.3, where floating point would give
// 0.30000000000000004.
it.each([
  ['in one currency', [holding('RUB', '0.10'), holding('RUB', '0.20')], { currency: 'RUB', amount: '0.3' }],
  ['in several currencies', [holding('RUB', '100'), holding('USD', '100')], undefined],
  ['with a balance missing', [holding('RUB', '100'), holding('RUB')], undefined],
])('tells what accounts %s are worth together', (_, accounts, worth) => {
  expect(worthOf(accounts as Account[])).toEqual(worth);
});
