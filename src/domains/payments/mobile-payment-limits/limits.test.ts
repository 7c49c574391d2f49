/*
 * Covers how a reply becomes a list of limits, and which amounts are within their bounds.
 */
import { expect, it } from 'vitest';
import type { Decimal, UnreadAmount } from '#base/money';
import { isAllowed, limitsIn } from './limits';

// Every object inherits "toString", so a careless look-up in the table of fields would find it and
// let that kind through.
it('gives each limit the amount of its own field, and passes over kinds that the app does not know', () => {
  const limits = limitsIn({
    bankLimitCheck: ['MBLTX', 'toString', 'ATMDL'].map((limitType) => ({ limitType })),
    customerLimitCheck: { customerBlikOneTimeTelTrfLmtAmt: '900' as unknown as UnreadAmount },
  });
  expect(limits.map(({ limitType, customerLimit }) => [limitType, customerLimit])).toEqual([
    ['MBLTX', '900'],
    ['ATMDL', undefined],
  ]);
});

// The bounds themselves are allowed, a cent beyond them is not.
it.each([
  ['99.99', false],
  ['100', true],
  ['50000.00', true],
  ['50000.01', false],
])('%s: allowed is %s', (amount, allowed) => {
  const bounds = { minimumAmount: '100' as Decimal, maximumAmount: '50000' as Decimal };
  expect(isAllowed(amount as Decimal, bounds)).toBe(allowed);
});
