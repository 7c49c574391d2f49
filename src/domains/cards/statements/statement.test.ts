/*
 * Checks in two tables which balance a statement shows and when a card can be paid, as both turn
 * on small differences in the input.
 */
import { expect, it } from 'vitest';
import type { Card, Statement } from '#business/cards/records';
import { cardBalanceStatus, offersPayment } from './statement';

// '100.00' and '100.0' are different strings but the same amount.
it.each([
  ['100.00', {}, 'showStmtBalance'],
  ['100.0', {}, 'showStmtBalance'],
  ['60.00', {}, 'showStmtRemainingBalance'],
  ['60.00', { TWCOToggle: true }, 'showStmtBalance'],
])('with %s left and %j, it is %s', (outstandingBalance, features, expected) => {
  const statement = { statementBalance: '100.00', outstandingBalance } as Statement;
  expect(cardBalanceStatus(statement, features)).toBe(expected);
});

// Card '2' fails because only '1' is payable. Each row is asked again in the alternate currency,
// where the answer must be false.
it.each([
  ['1', {}, true],
  ['2', {}, false],
  ['1', { isKTPayToCard: true }, false],
  ['1', { enablePayToCard: false }, false],
])('lets card %s be paid with %j: %s', (encodedCardNumber, features, expected) => {
  const card = { encodedCardNumber, dualCurrencyList: ['RUB', 'USD'] } as unknown as Card;
  const payable = [{ cardId: '1' }];
  expect(offersPayment(card, features, payable)).toBe(expected);
  expect(offersPayment({ ...card, alternateCurrencyDisplayed: true }, features, payable)).toBe(false);
});
