/** What instalments cost a year, as each country wants it shown. */
import type { EasyPaymentPlan } from './enrolments';

interface ShownRate {
  readonly rate: 'effectiveInterestRate' | 'nominalInterestRate';
  /** Of the plan's figures. */
  readonly from: keyof EasyPaymentPlan;
}

const effective: ShownRate = { rate: 'effectiveInterestRate', from: 'effectiveInterestRate' };

const shown: Readonly<Record<string, readonly ShownRate[]>> = {
  AE: [{ ...effective, from: 'reducingBalanceInterestRate' }],
  AU: [effective],
  PH: [effective],
  SG: [effective, { rate: 'nominalInterestRate', from: 'nominalInterestRate' }],
  TH: [effective],
};

export const ratesOf = (plan: EasyPaymentPlan, country: string) =>
  (shown[country] ?? [])
    .map(({ rate, from }) => ({ rate, percent: plan[from] }))
    .filter(({ rate, percent }) => rate !== 'nominalInterestRate' || Number(percent) > 0);
