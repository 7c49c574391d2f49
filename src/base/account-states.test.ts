import { expect, it } from 'vitest';
import { isCardInUse, productTypeOf } from './account-states';

it('knows an account by its category where the bank has another word for its type', () => {
  expect(productTypeOf({ productType: 'SAVINGS' }, '1')).toBe('SAVINGS');
  expect(productTypeOf({ productType: 'CASA' }, '1')).toBe('CHECKING');
  expect(productTypeOf({}, '4')).toBe('CREDIT_CARD');
  expect(productTypeOf({ stmtType: 'OV' }, '3')).toBe('CREDIT_LINE');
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
