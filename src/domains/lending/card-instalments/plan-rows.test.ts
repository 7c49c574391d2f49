import { expect, it } from 'vitest';
import { feeForms, figuresOf } from './plan-rows';
import type { EppPlan, FeeForm } from './plans';
import type { InstalmentRules } from './rules';
import texts from './texts/instalments.en.json';

it.each<[FeeForm, boolean, boolean, readonly FeeForm[]]>([
  ['FIXED_AMOUNT', false, false, ['PERCENTAGE']],
  ['FIXED_AMOUNT', true, false, ['FIXED_AMOUNT']],
  ['PERCENTAGE', true, true, ['PERCENTAGE', 'FIXED_AMOUNT']],
  ['NOT_APPLICABLE', true, true, ['NOT_APPLICABLE', 'FIXED_AMOUNT']],
])('tells a fee that is %s, by the plan: %s, always fixed: %s', (named, byPlan, isFixed, forms) => {
  const rules = { eppOneTimeProcessingFeeByIndicate: byPlan, alwaysShowsFixedFee: isFixed };
  expect(feeForms(named, 'list', rules)).toEqual(forms);
});

it('tells what the bank has said, under the names of the market', () => {
  const plan = {
    oneTimeProcessingFeeIndicator: 'PERCENTAGE',
    oneTimeProcessingFeePercentage: '1',
    oneTimeProcessingFeeAmount: '12.00',
    annualPercentageRate: '15.39',
  } as EppPlan;
  const write = { amount: (amount: unknown) => `RUB ${String(amount)}`, rate: (rate: string) => rate };
  const told = (takesAgreement: boolean) =>
    figuresOf(plan, 'review', { takesAgreement } as InstalmentRules, texts.PlanRows, write).map(
      ({ label, value }) => `${label}: ${value}`,
    );
  expect(told(true)).toEqual(['One-time fee: RUB 12.00 · 1 %', 'Effective rate: 15.39 % a year']);
  expect(told(false)[1]).toBe('Annual percentage rate (APR): 15.39 %');
});
