/*
 * Follows amounts between the bank's notation, what customers type and what they read, in the
 * formats of three markets. The bank's decimal sign is a point everywhere, while the market
 * decides what a sign means in typed text.
 */
import { expect, it } from 'vitest';
import {
  amountInWords,
  isMoreThan,
  moneyFormat,
  readDecimal,
  readTyped,
  showAmount,
  totalsOf,
  withCurrency,
} from './money';
import { noValue } from './text';

const hongKong = moneyFormat('HK');
const indonesia = moneyFormat('ID');
const russia = moneyFormat('RU');

// Rounding may leave no "-0.00", and the long figure must keep digits that a floating-point number
// would lose. Text that is no amount comes back unchanged, while a missing one becomes `noValue`.
it.each([
  [1234567.005, 2, hongKong, '1,234,567.01'],
  ['1,234.5', 2, hongKong, '1,234.50'],
  ['-0.004', 2, hongKong, '0.00'],
  [-1234, 0, hongKong, '-1,234'],
  ['90071992547409931.25', 2, hongKong, '90,071,992,547,409,931.25'],
  ['1.234', 2, indonesia, '1,23'],
  ['1234.50', undefined, indonesia, '1.234,50'],
  ['1.0E7', 0, russia, '10\u00a0000\u00a0000'],
  ['−5.00', 2, russia, '-5,00'],
  ['n/a', 2, hongKong, 'n/a'],
  ['12,50', 2, hongKong, '12,50'],
  ['', 2, hongKong, noValue],
  [null, 2, hongKong, noValue],
  [NaN, 2, hongKong, noValue],
])('shows %j of the bank with %j decimals', (amount, decimals, format, text) => {
  expect(showAmount(amount, format, decimals)).toBe(text);
});

it('gives no currency to a figure that is missing', () => {
  const shown = ['12', null].map((price) => withCurrency('HKD', showAmount(price, hongKong)));
  expect(shown).toEqual(['HKD\u00a012', noValue]);
});

// "1,234" is 1234 where the comma groups thousands, but 1.234 where it marks decimals. "12,50"
// cannot be a group of three, so it is read as decimals even in Hong Kong.
it.each([
  ['1,234.50', hongKong, '1234.50'],
  ['1,234', hongKong, '1234'],
  ['1,234', russia, '1.234'],
  ['1.234', indonesia, '1234'],
  ['84 250,5', russia, '84250.5'],
  ['012.', hongKong, '12'],
  ['12,50', hongKong, '12.50'],
  ['12.50', indonesia, '12.50'],
  ['1.234', russia, undefined],
  ['1,23,4', hongKong, undefined],
  ['12abc3', hongKong, undefined],
  ['', hongKong, undefined],
])('reads a typed %j', (typed, format, amount) => {
  expect(readTyped(typed, format)).toBe(amount);
});

// The type check is part of the test: the directive itself becomes an error once `readDecimal`
// accepts shown text.
it("does not take the market's notation for the bank's", () => {
  // @ts-expect-error: it would be a thousand times too small.
  expect(readDecimal(showAmount(1234, indonesia))).toBe('1.234');
});

it('says amounts in words', () => {
  expect(amountInWords('HKD', readDecimal('1234.50')!, 'en')).toBe('1,234.50 Hong Kong dollars');
});

const money = (amount?: string, currency?: string) => ({ amount: readDecimal(amount), currency });

// The answer is undefined when the currencies differ or an amount is missing. A side that names no
// currency is still compared.
it.each([
  [money('100.01', 'HKD'), money('100', 'HKD'), true],
  [money('100.00', 'HKD'), money('100', 'HKD'), false],
  [money('40000', 'USD'), money('42125', 'HKD'), undefined],
  [money('5', 'USD'), money('4'), true],
  [money('5', 'USD'), money(undefined, 'USD'), undefined],
])('holds %j against %j', (one, other, isMore) => {
  expect(isMoreThan(one, other)).toBe(isMore);
});

it('adds up each currency by itself', () => {
  // Added as floating-point numbers, 0.10 and 0.20 would give 0.30000000000000004. The missing
  // rouble amount leaves the total as it is.
  const all = [money('0.10', 'RUB'), money('30', 'USD'), money(undefined, 'RUB'), money('0.20', 'RUB')];
  expect(totalsOf(all)).toEqual([money('0.3', 'RUB'), money('30', 'USD')]);
});
