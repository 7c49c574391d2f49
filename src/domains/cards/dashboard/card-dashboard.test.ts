/*
 * Checks which state a card shows for its status and the market's rules, and how the gauge divides
 * the credit limit.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { setCardStatus } from '#domains/cards/shared/card-state';
import { gaugeOf } from './gauge';

// The last two rows differ from the plain `LOCK` only in their rules: the number 1 under one name
// makes it `BLOCK`, the text `true` under the other leaves it `LOCK`.
it.each([
  ['ACT', {}, 'ACTIVE'],
  ['DORM', {}, 'ACTIVE'],
  ['NOC', {}, 'INACTIVE'],
  ['RPLC-INACT', {}, 'REISSUE'],
  ['LOCK', {}, 'LOCK'],
  ['LSR-UNLCK', { lockAndUnlock: false }, 'INACTIVE'],
  ['LOCK', { enableReportReplaceFlow: 1 }, 'BLOCK'],
  ['LOCK', { enableReportReplaceFlow_M6_2020: 'true' }, 'LOCK'],
])('shows a card of status %s under %j as %s', (cardStatus, rules, state) => {
  expect(setCardStatus({ cardStatus, lostStolenReplacedFlag: false }, rules)).toBe(state);
});

it('shows the card in place of a lost one as in use, once the customer has it', () => {
  const card = { cardStatus: 'ACT', lostStolenReplacedFlag: false, plasticActivatedFlag: true };
  expect(setCardStatus(card, { enableReportReplaceFlow: true })).toBe('ACTIVE');
});

// With a limit of 100 and a balance of -150, 250 is available: credit stops at 100, and so does
// the overpaid share of 150. A limit of 0 gives zeros without a division.
it.each([
  ['100', '50', '30', { credit: 50, cash: 30, overSpent: 0, overPaid: 0 }],
  ['100', '120', '0', { credit: 0, cash: 0, overSpent: 20, overPaid: 0 }],
  ['100', '-150', '30', { credit: 100, cash: 30, overSpent: 0, overPaid: 100 }],
  ['0', '10', '0', { credit: 0, cash: 0, overSpent: 0, overPaid: 0 }],
])('draws a limit of %s with a debt of %s', (creditLimit, balance, availableCash, gauge) => {
  const availableCredit = String(Number(creditLimit) - Number(balance));
  const amounts = { creditLimit, balance, availableCredit, availableCash };
  expect(gaugeOf({ currencyCode: 'RUB', ...(amounts as Record<keyof typeof amounts, Decimal>) })).toEqual(
    gauge,
  );
});
