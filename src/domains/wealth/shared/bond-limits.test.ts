/*
 * Pins the edges of the amount and price rules. One set of limits serves the amount cases and one
 * pair of quotes the price cases, so the rows vary only in what the customer asks for. Later tests
 * take limits or quotes away, to show which answers remain without them.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import type { BondRecord } from './bond-records';
import { amountFault, farthestPrice, isLarge, priceFault, priceNote } from './bond-limits';

const decimal = (text: string) => text as Decimal;
const limits = {
  minimumTradingLot: decimal('10000.00'),
  lotSize: decimal('1000.00'),
  limits: { BUY: { largestAmount: decimal('1000000.00') } },
};

// Steps count from the minimum: 10500 less 10000 leaves 500 of a step of 1000, hence "offStep".
// 1001000 has no fault although it is over the largest amount: only isLarge tells.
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
  expect([amountFault(limits, amount), isLarge(limits, 'BUY', amount)]).toEqual([fault, large]);
});

const band = { priceBand: decimal('0.3') };
const prices = { askPrice: decimal('100.1'), bidPrice: decimal('0.2'), limits: { BUY: band, SELL: band } };

// The edge itself still waits: 100.1 less 0.3 is 99.8, and only 99.79 is beyond it.
it.each([
  ['BUY', '99.8', 'waits'],
  ['BUY', '99.79', 'tooFar'],
  ['BUY', '100.10', undefined],
  ['BUY', '101', 'needless'],
  ['SELL', '0.5', 'waits'],
  ['SELL', '0.51', 'tooFar'],
  ['SELL', '0.1', 'needless'],
] as const)('takes an order to %s at %s: %s', (side, price, fault) => {
  expect(priceFault(prices, side, decimal(price))).toBe(fault);
});

it('reckons the farthest price exactly', () => {
  expect([farthestPrice(prices, 'BUY'), farthestPrice(prices, 'SELL')]).toEqual(['99.8', '0.5']);
});

it('leaves to the bank what it has set no limit to', () => {
  const open: Pick<BondRecord, 'minimumTradingLot' | 'limits'> = { limits: {} };
  expect([amountFault(open, decimal('1')), isLarge(open, 'SELL', decimal('1e9'))]).toEqual([
    undefined,
    false,
  ]);
  expect([priceFault(open, 'SELL', decimal('250')), priceFault(open, 'SELL', undefined)]).toEqual([
    'waits',
    'missing',
  ]);
});

it('lets customers sell all that they have, however little', () => {
  // 500 is under the minimum of 10000 but equals the whole, which is compared first. 499 would
  // leave a rest.
  const [rest, less] = [decimal('500.00'), decimal('499')];
  expect([amountFault(limits, decimal('500'), rest), amountFault(limits, less, rest)]).toEqual([
    undefined,
    'tooLittle',
  ]);
});

it('has nothing to say of a price that there isn’t', () => {
  // Without a bid, priceNote answers before it asks priceFault, which would say "waits".
  expect(priceNote({ askPrice: prices.askPrice, limits: {} }, 'SELL', decimal('99'))).toBe('none');
});
