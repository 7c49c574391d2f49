/*
 * Checks in which forms a one-time fee is told, and which lines a plan yields under given rules.
 * The real English texts are used with a simple writer, so the expected lines depend on the
 * wording in that file as well.
 */
import { expect, it } from 'vitest';
import type { FeeForm, PlanCosts } from '#business/cards/records';
import { feeForms, figuresOf } from './plan-rows';
import type { InstalmentRules } from './rules';
import texts from './texts/instalments.en.json';

// Each row gives the named form, the two rules and the expected forms. In the first, the list
// ignores the named fixed amount and falls back on the percentage.
it.each<[FeeForm, boolean, boolean, readonly FeeForm[]]>([
  ['FIXED_AMOUNT', false, false, ['PERCENTAGE']],
  ['FIXED_AMOUNT', true, false, ['FIXED_AMOUNT']],
  ['PERCENTAGE', true, true, ['PERCENTAGE', 'FIXED_AMOUNT']],
  ['NOT_APPLICABLE', true, true, ['NOT_APPLICABLE', 'FIXED_AMOUNT']],
])('tells a fee that is %s, by the plan: %s, always fixed: %s', (named, byPlan, isFixed, forms) => {
  const rules = { eppOneTimeProcessingFeeByIndicate: byPlan, alwaysShowsFixedFee: isFixed };
  expect(feeForms(named, 'list', rules)).toEqual(forms);
});

/**
 * The dash makes a missing amount visible in the expected lines.
 */
const write = {
  amount: (amount?: unknown) => (typeof amount === 'string' ? `RUB ${amount}` : '—'),
  rate: (rate: string) => rate,
};
/**
 * The casts let a case state only the fields and rules that matter to it.
 */
const toldOf = (plan: object, rules: Partial<InstalmentRules>) =>
  figuresOf(plan as PlanCosts, 'review', rules as InstalmentRules, texts.Review.transDetails, write).map(
    ({ label, value }) => `${label}: ${value}`,
  );

it('tells what the bank has said, under the names of the market', () => {
  const plan = {
    oneTimeProcessingFeeIndicator: 'PERCENTAGE',
    oneTimeProcessingFeePercentage: '1',
    oneTimeProcessingFeeAmount: '12.00',
    effectiveInterestRate: '14.4',
    annualPercentageRate: '15.39',
  };
  const told = (takesAgreement: boolean) => toldOf(plan, { takesAgreement });
  expect(told(true)).toEqual([
    'One-time fee: RUB 12.00 · 1%',
    'Nominal rate: 14.4% a year',
    'Annual percentage rate: 15.39%',
  ]);
  expect(told(false)[1]).toBe('Interest rate: 14.4% a year');

  // The plan has no initial fee, so that row drops out and the fee comes first.
  const [booked] = figuresOf(plan as PlanCosts, 'result', {} as InstalmentRules, texts.EPPBooking_500, write);
  expect(booked).toMatchObject({ label: 'One-time fee', value: 'RUB 12.00 · 1%' });
});

// In the second case neither share nor amount is known, so the writer is given undefined and
// answers with the dash.
it.each([
  [{ oneTimeProcessingFeeIndicator: 'PERCENTAGE', oneTimeProcessingFeePercentage: '3' }, 'One-time fee: 3%'],
  [{ oneTimeProcessingFeeIndicator: 'PERCENTAGE' }, 'One-time fee: —'],
  [{ oneTimeProcessingFeeIndicator: 'NOT_APPLICABLE' }, 'One-time fee: None'],
])('hides no fee that the plan names: %j', (plan, told) => {
  expect(toldOf(plan, {})).toEqual([told]);
});
