/*
 * Sorts three accounts with the market's rule on and off: on, the wallet moves behind the others;
 * off, each comparison gives 0 and the stable sort keeps the order.
 */
import { expect, it } from 'vitest';
import { walletsLast } from './wallets-last';

it.each([
  [true, ['savings', 'current', 'wallet']],
  [false, ['wallet', 'savings', 'current']],
])('lists accounts in foreign currencies last only where the market has such: %s', (enable, order) => {
  const accounts = ['wallet', 'savings', 'current'].map((cloakedAccountNo) => ({
    cloakedAccountNo,
    isGWAccount: cloakedAccountNo === 'wallet',
  }));
  const sorted = accounts.toSorted(walletsLast({ functionsEligible: { nomara: { enable } } }));
  expect(sorted.map(({ cloakedAccountNo }) => cloakedAccountNo)).toEqual(order);
});
