import { expect, it } from 'vitest';
import { isSet, numberIn, onlyOne, proposed, listedOrNone } from './told';

it('keeps the entries that have what makes them one', () => {
  const orders: readonly { readonly orderId?: string; readonly price?: number }[] = [
    { orderId: 'a', price: 2 },
    { price: 3 },
    { orderId: '' },
  ];
  expect(listedOrNone('orderId', orders)).toEqual([{ orderId: 'a', price: 2 }]);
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

it('knows nothing of a flag that the bank has left out', () => {
  expect(['Y', 'N', 'true', false, undefined].map(isSet)).toEqual([true, false, true, false, undefined]);
  expect(['ON', 'Yes', 'TRUE', 'OFF'].map(isSet)).toEqual([true, true, true, false]);
});

it('takes no entry for the right one without a reason', () => {
  expect([onlyOne(['a']), onlyOne(['a', 'b'])]).toEqual(['a', undefined]);
  expect([proposed([1, 2], (one) => one === 2), proposed([1, 2], () => false)]).toEqual([2, 1]);
});
