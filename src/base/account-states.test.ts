/*
 * Pins how the bank's codes become a kind of account, and which states of a credit card count as
 * in use.
 */
import { expect, it } from 'vitest';
import { accountKind, isCardInUse } from './account-states';

it('knows an account by its category where the bank has another word for its type', () => {
  expect(accountKind({ productType: 'SAVINGS', categoryCode: '1' })).toBe('SAVINGS');
  // `CASA` is not among the known kinds, so category 1 decides. `SAVINGS` is one, and wins over
  // the same category.
  expect(accountKind({ productType: 'CASA', categoryCode: '1' })).toBe('CHECKING');
  expect(accountKind({ categoryCode: '4' })).toBe('CREDIT_CARD');
  expect(accountKind({ stmtType: 'OV', categoryCode: '3' })).toBe('CREDIT_LINE');
});

it.each([
  [undefined, true],
  ['ACT', true],
  ['NORMAL', true],
  ['NOC', false],
  ['LOCK', true],
])('takes a credit card for one in use unless the bank says otherwise: %s, %s', (code, isInUse) => {
  expect(isCardInUse(code)).toBe(isInUse);
});
