/** Lists in which the bank ranks its funds, and where the landing page leads. */
import { returnIn } from '../shared/fund-lines';
import type { ListedFund } from '../shared/fund-records';

export const rankings = ['ONBESTSELL', 'TOPPERFORM', 'LOWVOLATILITY', 'RISKADJUSTED', 'TOPYIELD'] as const;
export type Ranking = (typeof rankings)[number];

/** How the texts call them. */
export const namesOfRankings = {
  ONBESTSELL: 'Txt_BestSellers_Tab',
  TOPPERFORM: 'Txt_TopPerformers_Tab',
  LOWVOLATILITY: 'Txt_LowVolatility_Tab',
  RISKADJUSTED: 'Txt_RiskAdjusted_Tab',
  TOPYIELD: 'Txt_TopYield_Tab',
} as const satisfies Readonly<Record<Ranking, string>>;

/** Months, or the time since the new year. */
const returnPeriods = {
  YTD: 'thisYear',
  '1M': 1,
  '6M': 6,
  '1Y': 12,
  '2Y': 24,
  '3Y': 36,
  '5Y': 60,
  '10Y': 120,
} as const;
export type ReturnPeriod = keyof typeof returnPeriods;

/** What sells best, or pays out most, is no matter of a period unless the customer chooses one. */
export const hasPeriods = (ranking: Ranking): boolean =>
  ranking === 'TOPPERFORM' || ranking === 'LOWVOLATILITY' || ranking === 'RISKADJUSTED';

/** Risk shows over longer times. */
export const periodsOf = (ranking: Ranking): readonly ReturnPeriod[] =>
  ranking === 'LOWVOLATILITY' || ranking === 'RISKADJUSTED'
    ? ['6M', '1Y', '2Y', '3Y', '5Y', '10Y']
    : ['YTD', '1M', '1Y', '3Y', '5Y'];

export function earnedOver(fund: ListedFund, period: ReturnPeriod): string | undefined {
  const months = returnPeriods[period];
  return months === 'thisYear' ? fund.yearToDateReturn : returnIn(fund, months);
}

interface Investor {
  /** "GBA_ONLY" or "RETAIL_GBA": he invests across the border, alone or as well. */
  readonly gba?: string;
  readonly isKrqFlow: boolean;
  readonly servesRetailGba: boolean;
  readonly hasExplorer: boolean;
}

/** Investors across the border can't buy all funds: they begin in the explorer, or in the older search. */
export function startFor({ gba, isKrqFlow, servesRetailGba, hasExplorer }: Investor) {
  const isAcross = gba === 'GBA_ONLY' || (gba === 'RETAIL_GBA' && !servesRetailGba);
  if (isKrqFlow || !isAcross) return 'LvqEMF2';
  return hasExplorer ? 'LumoraFundExplorer' : 'R47FundExplorer';
}
