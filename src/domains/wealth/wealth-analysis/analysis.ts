/** What screens and pages make of the figures. */
import Big from 'big.js';
import { type Day, monthIndexOf, showDay, yearOf } from '#base/days';
import type { Decimal } from '#base/money';
import { numberIn, proposed } from '#base/told';
import type { Course } from '#lumora/widgets/charts/perfm-graph/line-plan';
import type { Worth } from '../dashboard/public';
import type { FundShare } from '../shared/fund-records';
import { type HeldProfile, isExpired } from '../shared/held-profiles';
import type {
  InvestmentReturns,
  ModelPortfolio,
  ModelPortfolios,
  ModelStatistics,
  TotalAssets,
  TrendPeriod,
} from './records';
import type { Texts } from './texts';

/** Investments and deposits together. Nothing where the bank doesn't say both. */
export const totalOf = ({ investmentAmount, depositAmount }: Partial<TotalAssets> = {}): Big | undefined =>
  investmentAmount && depositAmount ? new Big(investmentAmount).plus(depositAmount) : undefined;

/** How much more the customer has than at the start of a period. Nothing where the bank doesn't say all of it. */
export function changeOver(points: readonly TotalAssets[]): Big | undefined {
  const [first, last] = [totalOf(points[0]), totalOf(points.at(-1))];
  return first && last?.minus(first);
}

/** The points of a year that bear a label, by how many there are. With any other number, all do. */
const labelled: Readonly<Record<number, readonly number[]>> = {
  5: [1, 3, 5],
  7: [1, 4, 7],
  8: [1, 4, 7],
  9: [1, 5, 9],
  10: [1, 5, 9],
  11: [1, 5, 9],
};

export const formatXAxisLabelforYTD = (days: readonly Day[], monthNames: readonly string[]): string[] =>
  days.map((day, place) => {
    const isLabelled = labelled[days.length]?.includes(place + 1) ?? true;
    return isLabelled ? `${monthNames[monthIndexOf(day)] ?? ''} ${yearOf(day)}` : '';
  });

type TrendTexts = Texts['wealthanalysis_200'];

/** Investments and deposits side by side. */
export function courseOf(points: readonly TotalAssets[], period: TrendPeriod, texts: TrendTexts): Course {
  const days = points.map(({ date }) => date);
  const pattern = period === '7D' || period === '1M' ? 'D MMM' : 'MMM';
  return {
    labels:
      period === 'YTD'
        ? formatXAxisLabelforYTD(days, texts.Txt_MonthNames)
        : days.map((day) => showDay(day, pattern)),
    lines: [
      {
        label: texts.Txt_TotalAssetsTrending_Investment,
        values: points.map(({ investmentAmount }) => numberIn(investmentAmount) ?? null),
      },
      {
        label: texts.Txt_TotalAssetsTrending_Deposit,
        values: points.map(({ depositAmount }) => numberIn(depositAmount) ?? null),
      },
    ],
  };
}

type Gains = Pick<
  InvestmentReturns,
  | 'marketValue'
  | 'investedAmount'
  | 'unrealizedGainLossAmount'
  | 'realizedGainLossAmount'
  | 'lastYearGainLossAmount'
> & { readonly isRealizedOnly?: boolean };

/** What several relationships have made of their money together, or one alone. What one lacks, no sum can tell. */
export function gainsOf(all: readonly Gains[]) {
  const sumOf = (field: Exclude<keyof Gains, 'isRealizedOnly'>, some = all) =>
    some.reduce<Big | undefined>((sum, one) => {
      const amount = one[field];
      return amount && sum?.plus(amount);
    }, new Big(0));
  /** Of what they hold. Who has sold all may have nothing said of it, and adds nothing to what the others have. */
  const heldOf = (field: 'marketValue' | 'unrealizedGainLossAmount') =>
    sumOf(
      field,
      all.filter((one) => one[field] ?? !one.isRealizedOnly),
    );
  const [unrealized, realized] = [heldOf('unrealizedGainLossAmount'), sumOf('realizedGainLossAmount')];
  return {
    unrealized,
    realized,
    gain: realized && unrealized?.plus(realized),
    lastYear: sumOf('lastYearGainLossAmount'),
    worth: heldOf('marketValue'),
    invested: sumOf('investedAmount'),
  };
}

/** What the bank can't say now of somebody's returns, it has perhaps said before. */
export const withKnownReturns = (
  all: readonly InvestmentReturns[],
  before: readonly InvestmentReturns[] = [],
): readonly InvestmentReturns[] =>
  all.map((one) => {
    const known = before.find(({ relationshipId }) => relationshipId === one.relationshipId);
    if (one.moneyWeightedReturn || !known) return one;
    const { moneyWeightedReturn, moneyWeightedReturnStartDate, moneyWeightedReturnEndDate } = known;
    return { ...one, moneyWeightedReturn, moneyWeightedReturnStartDate, moneyWeightedReturnEndDate };
  });

/** Nothing where the bank doesn't say. */
export function worthOf(all: readonly Gains[]): Worth | undefined {
  const { worth, unrealized } = gainsOf(all);
  return (
    worth && {
      investmentAmount: worth.toFixed() as Decimal,
      unrealizedGainLossAmount: unrealized?.toFixed() as Decimal | undefined,
    }
  );
}

/** The market's word for a code of the bank's. It may have learnt some since the app was built. */
export function wordFor(texts: object, key: string, otherwise: string): string {
  const word = (texts as Readonly<Record<string, unknown>>)[key];
  return typeof word === 'string' ? word : otherwise;
}

export function riskLabel({ riskProfile }: InvestmentReturns, texts: Texts['wealthanalysis_300']): string {
  if (riskProfile === null) return texts.Txt_RatingUnknown;
  if (!riskProfile) return texts.Txt_PortfolioAnalysis_RatingNA;
  if (isExpired(riskProfile)) return texts.Txt_PortfolioAnalysis_RatingExpired;
  const { riskRating } = riskProfile;
  return wordFor(texts, `Txt_PortfolioAnalysis_Rating${riskRating}`, riskRating);
}

/** The rating of investors who want as little risk as possible. */
const mostCareful = '1';

/** What the pages on risk profiles hear of somebody who comes from his analysis: from all of it, or one portfolio's. */
export const profileQuery = (
  { riskProfile }: Pick<InvestmentReturns, 'riskProfile'>,
  from: 'requestFromWealthAnalysisMain' | 'requestFromWealthAnalysis500',
): Readonly<Record<string, string>> => ({
  [from]: 'true',
  ...(riskProfile !== null && {
    RiskProfileValidIndicator: String(riskProfile !== undefined && !isExpired(riskProfile)),
    ...(from === 'requestFromWealthAnalysis500' && irpStatusOf(riskProfile)),
  }),
});

/** How the profile stands that is to be renewed. There is no word for one that holds. */
function irpStatusOf(riskProfile?: HeldProfile): Readonly<Record<string, string>> {
  if (!riskProfile) return { irpStatus: 'incomplete' };
  if (isExpired(riskProfile)) return { irpStatus: 'expired' };
  return riskProfile.riskRating === mostCareful ? { irpStatus: 'ir1' } : {};
}

/** The portfolio that suits the customer, if the bank has any, and the one that only earns interest. */
export function modelsIn({ riskRating, rating }: ModelPortfolios) {
  const isCash = ({ key }: ModelPortfolio) => key === 'MPCash';
  const model = riskRating.find((one) => !isCash(one));
  /** No mix of funds is as careful as he is. */
  const isTooCareful = !model && rating === mostCareful;
  return { model, cash: riskRating.find(isCash), rating, isTooCareful };
}

/** Over as many years as the customer has chosen; before that over five, or else the first that there are. */
export const statisticsOver = (all: readonly ModelStatistics[], chosen = 5): ModelStatistics | undefined =>
  proposed(all, ({ years }) => years === chosen);

/** How much of the money, in percent, is where the model has it. Nothing where either isn't known, or both. */
export const likeness = (rows: ReturnType<typeof compareShares>): number | undefined =>
  rows.reduce<number | undefined>(
    (all, { you, model }) =>
      all === undefined || you === undefined || model === undefined ? undefined : all + Math.min(you, model),
    rows.length > 0 ? 0 : undefined,
  );

/** What either has a share of, in the order of the customer's own shares. Without any, nothing is known of it. */
export function compareShares(own: readonly FundShare[], model: readonly FundShare[]) {
  const shareIn = (shares: readonly FundShare[], name: string) =>
    shares.length > 0 ? (shares.find((share) => share.name === name)?.percentage ?? 0) : undefined;
  return [...new Set([...own, ...model].map(({ name }) => name))].map((name) => ({
    name,
    you: shareIn(own, name),
    model: shareIn(model, name),
  }));
}
