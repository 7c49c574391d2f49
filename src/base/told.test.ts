import { expect, it } from 'vitest';
import { having, numberIn } from './told';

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
