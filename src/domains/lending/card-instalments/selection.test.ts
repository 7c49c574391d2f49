/*
 * Checks how a selection is filled, locked, limited and added up, using five purchases of two
 * categories. The categories alternate at the head of the list, so a mistake in order or in kind
 * shows up in the result.
 */
import { expect, it } from 'vitest';
import type { CardTransaction } from '#business/cards/records';
import type { Decimal } from '#base/money';
import { fillUp, isLocked, totalOf, withinReach } from './selection';

const buy = (transactionReferenceId: string, transactionCategory: string, transactionAmount = '10.10') =>
  ({ transactionReferenceId, transactionCategory, transactionAmount }) as CardTransaction;

const [sofa, skis, lamp] = [buy('sofa', 'partner'), buy('skis', 'partner'), buy('lamp', 'partner', '0.20')];
const [book, meal] = [buy('book', 'purchase'), buy('meal', 'purchase')];
const all = [book, sofa, meal, skis, lamp];

// Each row holds title, selection, limit and expected result. In the last one skis comes first
// because filling starts from the selection; sofa then reaches the limit of 2 and lamp stays out.
it.each([
  ['takes the first of the list and what is of its kind', [], 5, [book, meal]],
  ['keeps what is selected, and its kind', [skis], 5, [skis, sofa, lamp]],
  ['takes no more than one plan holds', [skis], 2, [skis, sofa]],
])('%s', (_, selected, most, filled) => {
  expect(fillUp(all, selected, most)).toEqual(filled);
});

it('locks what does not fit, but never what is selected', () => {
  const locked = (selected: readonly CardTransaction[], most: number) =>
    all.filter((one) => isLocked(one, selected, most));
  expect(locked([], 2)).toEqual([]);
  expect(locked([sofa], 2)).toEqual([book, meal]);
  expect(locked([sofa, skis], 2)).toEqual([book, meal, lamp]);
});

it('offers nothing that is too little for a plan with all others of its kind', () => {
  // Book and meal make exactly 20.20, which is enough. Sofa has only its own 10.10.
  const rules = { enableMinimunLimitAmount: '20.20' as Decimal, currencyCode: '' };
  expect(withinReach([book, sofa, meal], rules)).toEqual([book, meal]);
});

it('adds to the last coin', () => {
  // The sum loses its trailing zero: 10.10 and 0.20 give '10.3'.
  expect(totalOf([sofa, lamp])).toBe('10.3');
});
