/** Lists in which the bank ranks its funds, and where the landing page leads. */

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

/** Months. */
export const returnPeriods = { '1M': 1, '1Y': 12, '3Y': 36, '5Y': 60 } as const;
export type ReturnPeriod = keyof typeof returnPeriods;

/** What sells best is no matter of returns. */
export const hasPeriods = (ranking: Ranking): boolean => ranking !== 'ONBESTSELL';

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
