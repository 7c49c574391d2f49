import { expect, it } from 'vitest';
import { amountInWords, formatAmount, groupAmount, moneyFormat, parseAmount } from './money';

const hongKong = moneyFormat('HK');
const indonesia = moneyFormat('ID');
const russia = moneyFormat('RU');

it.each([
  [1234567.005, 2, hongKong, '1,234,567.01'],
  ['1,234.5', 2, hongKong, '1,234.50'],
  ['-0.004', 2, hongKong, '0.00'],
  [-1234, 0, hongKong, '-1,234'],
  ['', 2, hongKong, '0.00'],
  ['n/a', 2, hongKong, 'n/a'],
  ['90071992547409931.25', 2, hongKong, '90,071,992,547,409,931.25'],
  ['1234.5', 2, indonesia, '1.234,50'],
  ['1.234', 2, indonesia, '1.234,00'],
  ['1.234,5', 2, indonesia, '1.234,50'],
  [1.234, 3, indonesia, '1,234'],
  ['USD 84,250.75', 2, russia, '84\u00a0250,75'],
  ['84\u00a0250,5', 2, russia, '84\u00a0250,50'],
  ['1.234', 3, russia, '1,234'],
])('writes %j with %i decimals', (amount, decimals, format, text) => {
  expect(formatAmount(amount, decimals, format)).toBe(text);
});

it.each([
  ['1234.', hongKong, '1,234.'],
  ['1,23', hongKong, '123'],
  ['1.23', indonesia, '123'],
  ['12345,6', indonesia, '12.345,6'],
])('groups %s while it is typed', (typed, format, text) => {
  expect(groupAmount(typed, format)).toBe(text);
});

it('reads amounts with their currency', () => {
  expect(parseAmount('HKD 1,234.50', hongKong)).toBe(1234.5);
  expect(parseAmount('Rp 1.234,50', indonesia)).toBe(1234.5);
  expect(parseAmount('none', hongKong)).toBeNaN();
  expect(amountInWords('HKD', '1,234.50', hongKong, 'en')).toBe('1,234.50 Hong Kong dollars');
});
