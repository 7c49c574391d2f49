/** What instalments cost a year, as each country wants it shown. */
import { joined, noValue } from '#base/text';
import type { EasyPaymentPlan } from './enrolments';
import type { InstalmentPlan } from './records';
import type { Texts } from './texts';

interface ShownRate {
  readonly rate: 'effectiveInterestRate' | 'nominalInterestRate';
  /** Of the plan's figures. */
  readonly from: Exclude<keyof EasyPaymentPlan, 'tenor'>;
}

const effective: ShownRate = { rate: 'effectiveInterestRate', from: 'effectiveInterestRate' };
const nominal: ShownRate = { rate: 'nominalInterestRate', from: 'nominalInterestRate' };

const shown: Readonly<Record<string, readonly ShownRate[]>> = {
  AE: [{ ...effective, from: 'reducingBalanceInterestRate' }],
  AU: [effective],
  PH: [effective],
  SG: [effective, nominal],
  TH: [effective],
};

export const ratesOf = (plan: EasyPaymentPlan, country: string) => figuresIn(plan, shown[country] ?? []);

/** Before the customer confirms a plan, each of these countries wants him to see both. */
export function bothRatesOf(plan: EasyPaymentPlan, country: string) {
  const [first] = shown[country] ?? [];
  return figuresIn(plan, first ? [first, nominal] : []);
}

const figuresIn = (plan: EasyPaymentPlan, rates: readonly ShownRate[]) =>
  rates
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
  }: Pick<Texts['TollwaySetup_610'], 'Txt_TollwayReg_Sel_EPP_percentage' | 'Img_TollwayReg_Sel_EPP_perannum'>,
): string => `${percent ?? noValue}${sign} ${aYear}`;

/** Where the customer learns of the fee only once he has chosen a plan. */
const withoutFee = ['AE', 'AU'];

/** What a plan costs, on one line among others. */
export function planCost(plan: InstalmentPlan, country: string, texts: Texts['TollwaySetup_500']): string {
  const { oneTimeServiceFee: fee } = plan;
  const { Txt_TollwayReg_Sel_EPP_One_time: once, Txt_TollwayReg_Sel_EPP_percentage: sign } = texts;
  const [effectiveRate] = ratesOf(plan, country);
  if (!effectiveRate) return '';
  return joined(
    ', ',
    fee && !withoutFee.includes(country) && `${once} ${fee}${sign}`,
    `${texts.Txt_TollwayReg_Sel_EPP_EffectiveInterestRate} ${rateText(effectiveRate.percent, texts)}`,
  );
}
