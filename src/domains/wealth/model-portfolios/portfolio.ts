/** What funds make together: how they have done, what they hold, and how their shares may change. */
import Big from 'big.js';
import { type Decimal, isPositive, showAmount, showPercent, type Signs } from '#base/money';
import { joined } from '#base/text';
import type { FundDocument, FundRecord, FundShare, FundTerms, PricedFund } from '../shared/fund-records';
import { showReturn } from '../shared/percent';
import type { PortfolioFund } from './records';

const whole = 100;

/** What is still empty adds nothing. */
const sum = (numbers: readonly (Big | Decimal | undefined)[]): Big =>
  numbers.reduce<Big>((all, one) => (one === undefined ? all : all.plus(one)), new Big(0));

/** Percent a year, over the longest time for which each of the funds has a past. */
export function averageReturn(
  funds: readonly PortfolioFund[],
): { readonly percent: Big; readonly years: number } | undefined {
  const all = sum(funds.map(({ productAllocationPercentage: share }) => new Big(share)));
  const periods = funds
    .flatMap(({ mutualFundReturns }) => mutualFundReturns)
    .flatMap(({ averageReturnPeriod: months = 0 }) => (months > 0 && months % 12 === 0 ? months : []))
    .toSorted((one, other) => other - one);
  for (const months of periods) {
    const parts = funds.flatMap(({ mutualFundReturns, productAllocationPercentage: share }) => {
      const past = mutualFundReturns.find(({ averageReturnPeriod }) => averageReturnPeriod === months);
      return past ? new Big(past.averageReturnAmount).times(share) : [];
    });
    if (parts.length === funds.length) return { percent: sum(parts).div(all).round(2), years: months / 12 };
  }
  return undefined;
}

/** The average return in the words of a page: "+4.5% · 5 year average return". */
export function returnIn(
  funds: readonly PortfolioFund[],
  texts: Readonly<Record<'Txt_NoReturn' | 'Txt_mfPortfolio_AverageReturn' | 'Txt_mfPortfolio_Perc', string>>,
  signs: Signs,
): string {
  const average = averageReturn(funds);
  if (!average) return texts.Txt_NoReturn;
  const percent = showReturn(average.percent, signs, '+', texts.Txt_mfPortfolio_Perc);
  return `${percent} · ${average.years} ${texts.Txt_mfPortfolio_AverageReturn}`;
}

type SpokenTexts = Readonly<
  Record<
    | 'Txt_mfPortfolio_Perc'
    | 'Txt_MutualFund_AverageReturn'
    | 'Txt_MutualFund_Perc'
    | 'minusModifier'
    | 'plusModifier',
    string
  >
>;

/**
 * One of its funds, as screen readers should say it: "40% Global Equity Fund 5 year average return + 4.50 %". Nothing where
 * they can read what shows, as nobody knows what it has brought.
 */
export function spokenFund(fund: PortfolioFund, texts: SpokenTexts, signs: Signs): string | null {
  const share = showPercent(fund.productAllocationPercentage, signs, undefined, texts.Txt_mfPortfolio_Perc);
  const average = averageReturn([fund]);
  if (!average) return null;
  return joined(
    ' ',
    ...[share, fund.fundName, String(average.years), texts.minusModifier, texts.Txt_MutualFund_AverageReturn],
    ...[average.percent.gt(0) && texts.plusModifier, showAmount(average.percent, signs, 2)],
    texts.Txt_MutualFund_Perc,
  );
}

/** What stands in the ring of a portfolio: its rating, and what that is called. */
export function circleIn(
  riskRating: string,
  texts: { readonly Txt_mfPortfolio_RiskRating: string },
): readonly string[] {
  const names: Readonly<Record<string, unknown>> = { ...texts };
  const name = names[`Txt_mfPortfolio_IR${riskRating}`];
  return [texts.Txt_mfPortfolio_RiskRating, riskRating, '', typeof name === 'string' ? name : ''];
}

/** The papers of a portfolio's funds lie elsewhere than those of single ones. */
export const inPortfolio = (
  { title, type, url }: FundDocument,
  { fundCode }: Pick<FundRecord, 'fundCode'>,
  address?: string,
): FundDocument => ({ title, type, url: address && type ? `${address}${fundCode}&type=${type}` : url });

type Holding = 'assetAllocation' | 'regionalExposure' | 'sectorList';

function shareOut(
  funds: readonly PortfolioFund[],
  records: readonly FundRecord[],
  holding: Holding,
): readonly FundShare[] {
  const shares = new Map<string, number>();
  for (const { fundCode, productAllocationPercentage } of funds)
    for (const { name, percentage } of records.find((one) => one.fundCode === fundCode)?.[holding] ?? [])
      shares.set(name, (shares.get(name) ?? 0) + (percentage * productAllocationPercentage) / whole);
  return [...shares]
    .map(([name, share]) => ({ name, percentage: Math.round(share * 10) / 10 }))
    .toSorted((one, other) => other.percentage - one.percentage);
}

/** What the funds hold, told as if they were one. */
export const asOneFund = (funds: readonly PortfolioFund[], records: readonly FundRecord[]) => ({
  assetAllocation: shareOut(funds, records, 'assetAllocation'),
  regionalExposure: shareOut(funds, records, 'regionalExposure'),
  sectorList: shareOut(funds, records, 'sectorList'),
});

/** A fund without a share has no place in a portfolio. */
export const isShare = isPositive;

/** Percent that the shares lack. Below zero, they are too much. */
export const missingOf = (shares: readonly (Decimal | undefined)[]): Big => new Big(whole).minus(sum(shares));

/** The others keep their weights. What rounding leaves goes to the first. */
export function withoutFund(
  funds: readonly PortfolioFund[],
  { fundCode }: PortfolioFund,
): readonly PortfolioFund[] {
  const others = funds.filter((one) => one.fundCode !== fundCode);
  const all = others.reduce((total, one) => total + one.productAllocationPercentage, 0);
  const shares = others.map((one) =>
    Math.max(1, Math.floor((one.productAllocationPercentage * whole) / all)),
  );
  const left = whole - shares.reduce((total, share) => total + share, 0);
  return others.map((one, place) => ({
    ...one,
    productAllocationPercentage: (shares[place] ?? 0) + (place === 0 ? left : 0),
  }));
}

/** It takes over the other's place and share. */
export const withFundInstead = (
  funds: readonly PortfolioFund[],
  { fundCode }: PortfolioFund,
  fund: PricedFund,
): readonly PortfolioFund[] =>
  funds.map((one) =>
    one.fundCode === fundCode
      ? { ...fund, productAllocationPercentage: one.productAllocationPercentage }
      : one,
  );

export const isSameMix = (funds: readonly PortfolioFund[], others: readonly PortfolioFund[]): boolean =>
  funds.length === others.length &&
  funds.every(({ fundCode, productAllocationPercentage: share }) =>
    others.some((one) => one.fundCode === fundCode && one.productAllocationPercentage === share),
  );

/** All that was recommended is still there, whatever has been added. */
export const isEligibleRevertToRecommendation = (
  recommended: readonly PortfolioFund[],
  funds: readonly PortfolioFund[],
): boolean =>
  recommended.length > 0 &&
  recommended.every(({ fundCode }) => funds.some((one) => one.fundCode === fundCode));

export interface PortfolioTerms extends FundTerms {
  /** Who wants to invest as much, all in all, talks to the bank first. */
  readonly maxInvestmentPrice?: Decimal;
}

/**
 * A portfolio as if it were one fund: its least amounts buy each of the funds, and none gets more than it takes. Of a fund
 * in another currency than the order, only the bank can tell how much that is.
 */
export function termsOf(
  funds: readonly PortfolioFund[],
  records: readonly PricedFund[],
): Omit<PortfolioTerms, 'offer'> {
  const { fundCurrencyCode = '' } = funds[0] ?? {};
  const shares = funds.flatMap((fund) => {
    const record = records.find(({ fundCode }) => fundCode === fund.fundCode);
    return record ? { record, share: new Big(fund.productAllocationPercentage) } : [];
  });
  const limiting = shares.filter(({ record }) => record.fundCurrencyCode === fundCurrencyCode);
  const most = limiting
    .flatMap(({ record: { maximumSubscriptionAmount: limit }, share }) =>
      limit ? new Big(limit).times(whole).div(share) : [],
    )
    .reduce<Big | undefined>((least, one) => (least?.lt(one) ? least : one), undefined);
  const feeOf = (half: 'once' | 'monthly') => {
    const parts = shares.flatMap(({ record: { fees }, share }) =>
      fees[half] ? new Big(fees[half]).times(share).div(whole) : [],
    );
    return parts.length === funds.length ? (sum(parts).round(4).toFixed() as Decimal) : undefined;
  };
  /** With which each of the funds can be bought in its share. Without one, any amount will do. */
  const leastOf = (amount: 'minimumSubscriptionAmount' | 'regularSavingsPlanAmount') =>
    limiting
      .flatMap(({ record: { [amount]: least }, share }) =>
        least ? new Big(least).times(whole).div(share) : [],
      )
      .reduce<Big | undefined>((most, one) => (most?.gte(one) ? most : one), undefined)
      ?.round(0, Big.roundUp)
      .toFixed() as Decimal | undefined;
  return {
    fundCurrencyCode,
    fees: { once: feeOf('once'), monthly: feeOf('monthly') },
    minimumSubscriptionAmount: leastOf('minimumSubscriptionAmount'),
    regularSavingsPlanAmount: leastOf('regularSavingsPlanAmount'),
    maxInvestmentPrice: most?.round(0, Big.roundDown).toFixed() as Decimal | undefined,
  };
}

/** Whoever wants to invest as much, all in all, talks to the bank first. */
export const isTooMuch = (amounts: readonly (Decimal | undefined)[], limit: Decimal): boolean =>
  sum(amounts).gte(limit);
