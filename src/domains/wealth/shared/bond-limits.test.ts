import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { amountFault, isLarge, lowestPrice } from './bond-limits';

const decimal = (text: string) => text as Decimal;
const limits = {
  minimumTradingLot: decimal('10000.00'),
  lotSize: decimal('1000.00'),
  largeAmountLimit: decimal('1000000.00'),
};

it.each([
  [undefined, 'tooLittle', false],
  ['9999.99', 'tooLittle', false],
  ['10000', undefined, false],
  ['10500', 'offStep', false],
  ['11000', undefined, false],
  ['1000000', undefined, false],
  ['1001000', undefined, true],
])('takes %s as an amount: %s, and as a large one: %s', (typed, fault, large) => {
  const amount = typed === undefined ? undefined : decimal(typed);
  expect([amountFault(limits, amount), isLarge(limits, amount)]).toEqual([fault, large]);
});

it('reckons the lowest price exactly', () => {
  expect(lowestPrice({ askPrice: decimal('100.1'), priceBand: decimal('0.3') })).toBe('99.8');
});
