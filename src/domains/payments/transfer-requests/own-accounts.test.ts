/*
 * Checks the order of the bank options, which accounts count for a currency, and which bound an
 * amount passes. The amounts go through the same reading of typed text as in the app, so both
 * steps are tested together.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import { readTyped } from '#base/money';
import { bankOptions, boundPassed, hasAccountIn } from './own-accounts';

it('puts the chosen bank first and leaves the others in their order', () => {
  const banks = ['A', 'B', 'C'].map((bankCode) => ({ bankName: `Bank ${bankCode}`, bankCode }));
  expect(bankOptions(banks, banks[2]).map(({ note, isChosen }) => [note, isChosen])).toEqual([
    ['C', true],
    ['A', false],
    ['B', false],
  ]);
});

it('takes a card in the local currency where cards count', () => {
  const card = { cloakedAccountNo: '1', balInfo: [{ balanceCurrency: 'RUB' }] };
  const profile = { accountClusters: [{ catagoryCode: '4', objAccountInfoTab: [card] }] };
  expect(hasAccountIn('RUB', profile, '1', '2', '4')).toBe(true);
  expect(hasAccountIn('RUB', profile, '1', '2')).toBe(false);
  expect(hasAccountIn('USD', profile, '4')).toBe(false);
  // An account that tells no balance currency counts as well: what is unknown is no reason to turn
  // the customer away.
  const untold = [{ catagoryCode: '1', objAccountInfoTab: [{ cloakedAccountNo: '2' }] }];
  expect(hasAccountIn('RUB', { accountClusters: untold }, '1')).toBe(true);
});

// Both bounds are themselves allowed, so 100 and 50 000 pass while 99,99 and 50 000,01 do not.
// Text that is no number speaks against the minimum.
it.each([
  ['', undefined],
  ['0', undefined],
  ['99,99', 'minAmount'],
  ['100', undefined],
  ['1.234,50', undefined],
  ['50 000', undefined],
  ['50 000,01', 'maxAmount'],
  ['1,2,3', 'minAmount'],
])('"%s" passes %s', (typed, bound) => {
  const amount = readTyped(typed, { thousands: '\u00a0', decimal: ',' });
  const rules = { minAmount: '100' as Decimal, maxAmount: '50000' as Decimal };
  expect(boundPassed(typed, amount, rules)).toBe(bound);
});
