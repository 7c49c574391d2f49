import { expect, it } from 'vitest';
import { cardError, isCvvComplete } from './card-check';

const digits = (first: string, length: number) => first.padEnd(length, '0');

it.each([
  [digits('3', 15), undefined, true],
  [digits('3', 16), 'ErrInvCard_Msg1', true],
  [digits('2', 16), undefined, false],
  [digits('4', 16), undefined, true],
  [digits('6', 15), 'ErrInvCard_Msg2', true],
  [digits('7', 16), 'ErrInvBIN', false],
])('says of the card %s: %s', (cardNo, error, takesCvv) => {
  expect(cardError(cardNo)).toBe(error);
  expect(isCvvComplete(cardNo, '123')).toBe(takesCvv);
  expect(isCvvComplete(cardNo, '12')).toBe(false);
});
