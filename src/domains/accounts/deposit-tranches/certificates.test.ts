/*
 * Checks the functions that sort tranches by interest plan, tell them apart and judge amounts,
 * with plain values and no bank. `tranche` builds one of 12 months with a minimum of 1500, 20000
 * remaining and steps of 500; each test changes only what it is about.
 */
import { expect, it } from 'vitest';
import type { Decimal } from '#base/money';
import {
  canWithdraw,
  checkAmount,
  isKnownAmong,
  isMeant,
  plans,
  referenceIn,
  tranchesOf,
} from './certificates';
import type { EarlyBreak, Tranche } from './records';

const decimal = (text: string) => text as Decimal;

const tranche = (changes: Partial<Tranche> = {}): Tranche => ({
  trancheId: 'CD12M',
  tenor: 12,
  interestPaymentFrequency: 'Monthly',
  minimumAmount: decimal('1500.00'),
  remainingTranchBar: decimal('20000.00'),
  muiltipleUnitOfBookAmount: decimal('500.00'),
  ...changes,
});

it('shows each tranche under the way in which its interest is paid, whatever the language', () => {
  const names = {
    interestPaymentFreqEN: ['Half-yearly', 'Monthly', 'At maturity', 'Quarterly', 'Yearly'],
    interestPaymentFreqCN: ['每半年', '每月', '到期時', '每季', '每年'],
  };
  // Lists each heading under which the tranche would appear. '每年' stands fifth among its names and
  // so gives the fifth plan, 'yearly'; 'Weekly' stands in neither list and falls to undefined.
  const plansOf = (interestPaymentFrequency: string | undefined) =>
    [...plans, undefined].filter(
      (plan) => tranchesOf(plan, [tranche({ interestPaymentFrequency })], names).length > 0,
    );
  expect(['Monthly', '每年', 'Weekly', undefined].map(plansOf)).toEqual([
    ['monthly'],
    ['yearly'],
    [undefined],
    [undefined],
  ]);
});

it('books only what the bank can tell from the rest, by its id or by its time and interest', () => {
  const [monthly, yearly] = ['Monthly', 'Yearly'].map((interestPaymentFrequency) =>
    tranche({ trancheId: undefined, interestPaymentFrequency }),
  ) as [Tranche, Tranche];
  expect(isKnownAmong(monthly, [monthly, yearly])).toBe(true);
  // The copy is another object with the same key, so two match and the bank couldn't tell them
  // apart.
  expect(isKnownAmong(monthly, [monthly, yearly, { ...monthly }])).toBe(false);
});

// The tenor decides only where there is no id: with 'T', even 6 against 3 passes.
it.each([
  [undefined, '6', false],
  [undefined, '3', true],
  [undefined, '3 months', true],
  ['T', '6', true],
])('reviews the tranche %o of 3 months where the bank says %o: %o', (trancheId, tenor, expected) => {
  expect(isMeant(tranche({ trancheId, tenor: 3 }), { tenor })).toBe(expected);
});

// 2000.75 lies within both limits but leaves 0.75 over four steps of 500.
it.each([
  ['1499.99', 'BelowMinimum'],
  ['1500', 'Valid'],
  ['2000.75', 'NotMultiple'],
  ['20000', 'Valid'],
  ['20500', 'AboveRemaining'],
])('takes %s or says why not: %s', (amount, check) => {
  expect(checkAmount(decimal(amount), tranche())).toBe(check);
});

it('takes a limit of zero for none', () => {
  // The unit of 500 still holds, and zero itself is no amount to book.
  const free = tranche({ minimumAmount: decimal('0.00'), remainingTranchBar: decimal('0.00') });
  expect(['500', '90000', '0'].map((amount) => checkAmount(decimal(amount), free))).toEqual([
    'Valid',
    'Valid',
    'NotMultiple',
  ]);
});

it('lets all be taken out, or so much that enough stays', () => {
  const terms = { principal: decimal('9000.00'), mostInPart: decimal('4000.00') } as EarlyBreak;
  // 4000.01 is more than the part allowed and less than the whole, while 9000 passes as exactly
  // the principal.
  const possible = ['0', '4000', '4000.01', '9000', '9001'].filter((one) => canWithdraw(decimal(one), terms));
  expect(possible).toEqual(['4000', '9000']);
});

it('finds the reference in what the bank puts above its report', () => {
  // What follows the last X counts; without an X the whole text does.
  expect(['REFX12345', '12345'].map(referenceIn)).toEqual(['12345', '12345']);
});
