import { expect, it } from 'vitest';
import type { Statement } from '#business/cards/records';
import { cardBalanceStatus, offersPayment } from './statement';

it.each([
  ['100.00', {}, 'showStmtBalance'],
  ['60.00', {}, 'showStmtRemainingBalance'],
  ['60.00', { TWCOToggle: true }, 'showStmtBalance'],
])('with %s left and %j, it is %s', (outstandingBalance, features, expected) => {
  const statement = { statementBalance: '100.00', outstandingBalance } as Statement;
  expect(cardBalanceStatus(statement, features)).toBe(expected);
});

it.each([
  ['1', {}, true],
  ['2', {}, false],
  ['1', { isKTPayToCard: true }, false],
  ['1', { enablePayToCard: false }, false],
])('lets card %s be paid with %j: %s', (cardId, features, expected) => {
  expect(offersPayment(cardId, features, [{ cardId: '1' }])).toBe(expected);
});
