/*
 * Pins down which balance `mainBalance` picks from an account's list, and that `availableBalance`
 * finds the available one whatever the category. For category "1" the current balance goes first
 * and the available one stands in for it; for category "4" the available one must not pass as the
 * main balance. Amounts are expected as plain decimal strings.
 */
import { expect, it } from 'vitest';
import { availableBalance, mainBalance } from './account-balances';

/**
 * The amount is text with a thousands separator; the tests expect "5000.00", so the comma goes and
 * both decimals stay.
 */
const available = { balanceId: 'AVAILABLE_BALANCE', balanceCurrency: 'HKD', balance: '5,000.00' };
/**
 * Here the amount is a number under `balanceValue`, and the entry has no currency. The first row
 * still expects HKD, which in its input only the available entry names.
 */
const current = { balanceId: 'CURRENT_BALANCE', balanceValue: 1200.5 };

// The first row lists the available balance before the current one, so simply taking the first
// entry would fail.
it.each([
  ['an account, in any order', '1', [available, current], '1200.5'],
  ['an account that tells no other', '1', [available], '5000.00'],
  ['a card, of which only the rest of its limit is told', '4', [available], undefined],
])('says what stands on %s', (_, categoryCode, balInfo, amount) => {
  // `toEqual` treats a property that is undefined like one that is absent, so the card's row
  // passes with or without an `amount` key, but it still needs the currency.
  expect(mainBalance({ categoryCode, balInfo })).toEqual({ amount, currency: 'HKD' });
  // Holds for the card as well: its available balance can be read here although `mainBalance`
  // gives no amount for it.
  expect(availableBalance({ categoryCode, balInfo }).amount).toBe('5000.00');
});
