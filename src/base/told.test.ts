import { expect, it } from 'vitest';
import { having, numberIn, productTypeOf } from './told';

it('keeps the entries that have what makes them one', () => {
  const orders: readonly { readonly orderId?: string; readonly price?: number }[] = [
    { orderId: 'a', price: 2 },
    { price: 3 },
    { orderId: '' },
  ];
  expect(having('orderId', orders)).toEqual([{ orderId: 'a', price: 2 }]);
});

it.each([
  [3, 3],
  ['1,200', 1200],
  ['0', 0],
  ['many', undefined],
  [undefined, undefined],
])('reads the number %j as %j', (told, number) => {
  expect(numberIn(told)).toBe(number);
});

it('knows an account by its category where the bank has another word for its type', () => {
  expect(productTypeOf({ productType: 'SAVINGS' }, '1')).toBe('SAVINGS');
  expect(productTypeOf({ productType: 'CASA' }, '1')).toBe('CHECKING');
  expect(productTypeOf({}, '4')).toBe('CREDIT_CARD');
  expect(productTypeOf({ stmtType: 'OV' }, '3')).toBe('CREDIT_LINE');
});
