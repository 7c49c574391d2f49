/** What screens and pages make of the figures. */
import Big from 'big.js';
import { showDay, today } from '#base/days';
import type { Decimal } from '#base/money';
import type { Course } from '#lumora/widgets/charts/perfm-graph/line-plan';
import type { Worth } from '../dashboard/public';
import type { FundShare } from '../shared/fund-records';
import type { InvestmentReturns, ModelPortfolio, ModelPortfolios, TotalAssets, TrendPeriod } from './records';
import type { Texts } from './texts';

const totalOf = ({ investmentAmount, depositAmount }: TotalAssets): Big =>
  new Big(investmentAmount).plus(depositAmount);

/** How much more the customer has than at the start of a period. */
export function changeOver(points: readonly TotalAssets[]): Big {
  const [first, last] = [points[0], points.at(-1)];
  return first && last ? totalOf(last).minus(totalOf(first)) : new Big(0);
}

/** Investments and deposits side by side. */
export const courseOf = (
  points: readonly TotalAssets[],
  period: TrendPeriod,
  texts: Texts['trend'],
): Course => ({
  labels: points.map(({ date }) => showDay(date, period === '7D' || period === '1M' ? 'D MMM' : 'MMM')),
  lines: [
    {
      label: texts.Txt_TotalAssetsTrending_Investment,
      values: points.map(({ investmentAmount }) => Number(investmentAmount)),
    },
    {
      label: texts.Txt_TotalAssetsTrending_Deposit,
      values: points.map(({ depositAmount }) => Number(depositAmount)),
    },
  ],
});

type Gains = Pick<
  InvestmentReturns,
  'marketValue' | 'investedAmount' | 'unrealizedGainLossAmount' | 'realizedGainLossAmount'
>;

/** What several relationships have made of their money together, or one alone. */
export function gainsOf(all: readonly Gains[]) {
  const sumOf = (field: keyof Gains) => all.reduce((sum, one) => sum.plus(one[field]), new Big(0));
  const [unrealized, realized] = [sumOf('unrealizedGainLossAmount'), sumOf('realizedGainLossAmount')];
  return {
    ...{ unrealized, realized, gain: unrealized.plus(realized) },
    worth: sumOf('marketValue'),
    invested: sumOf('investedAmount'),
  };
}

export function worthOf(all: readonly Gains[]): Worth {
  const { worth, unrealized } = gainsOf(all);
  return {
    investmentAmount: worth.toFixed() as Decimal,
    unrealizedGainLossAmount: unrealized.toFixed() as Decimal,
  };
}

/** It holds to the end of its last day. */
export const isExpired = ({ riskExpiryDate }: NonNullable<InvestmentReturns['riskProfile']>): boolean =>
  riskExpiryDate < today();

export function riskLabel({ riskProfile }: InvestmentReturns, texts: Texts['returns']): string {
  if (!riskProfile) return texts.Txt_PortfolioAnalysis_RatingNA;
  if (isExpired(riskProfile)) return texts.Txt_PortfolioAnalysis_RatingExpired;
  const ratings: Readonly<Record<string, string>> = texts.Txt_PortfolioAnalysis_Rating;
  return ratings[riskProfile.riskRating] ?? riskProfile.riskRating;
}

/** The portfolio that suits the customer, if any is careful enough, and the one that only earns interest. */
export function modelsIn({ riskRating }: ModelPortfolios) {
  const isCash = ({ key }: ModelPortfolio) => key === 'MPCash';
  return { model: riskRating.find((one) => !isCash(one)), cash: riskRating.find(isCash) };
}

/** What either has a share of, in the order of the customer's own shares. */
export function compareShares(own: readonly FundShare[], model: readonly FundShare[]) {
  const shareIn = (shares: readonly FundShare[], name: string) =>
    shares.find((share) => share.name === name)?.percentage ?? 0;
  return [...new Set([...own, ...model].map(({ name }) => name))].map((name) => ({
    name,
    you: shareIn(own, name),
    model: shareIn(model, name),
  }));
}
