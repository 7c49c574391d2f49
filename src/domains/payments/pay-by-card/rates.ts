/** What instalments cost a year, as each country wants it shown. */
import { noValue } from '#base/text';
import type { EasyPaymentPlan } from './enrolments';
import type { Texts } from './texts';

interface ShownRate {
  readonly rate: 'effectiveInterestRate' | 'nominalInterestRate';
  /** Of the plan's figures. */
  readonly from: Exclude<keyof EasyPaymentPlan, 'tenor'>;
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

export const rateTitle = (rate: ShownRate['rate'], texts: Texts['TollwaySetup_610']): string =>
  rate === 'effectiveInterestRate'
    ? texts.Txt_TollwayReg_Sel_EPP_EffectiveInterestRate
    : texts.Txt_TollwayReg_Sel_EPP_NominalInterestRate;

export const rateText = (
  percent: string | undefined,
  {
    Txt_TollwayReg_Sel_EPP_percentage: sign,
    Img_TollwayReg_Sel_EPP_perannum: aYear,
  }: Texts['TollwaySetup_610'],
): string => `${percent ?? noValue}${sign} ${aYear}`;
