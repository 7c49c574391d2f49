import type { FundRow } from '../shared/fund-records';

/** Why a customer can't buy a fund. */
export type Obstacle = 'noProfile' | 'tooRisky';

/** @param ratings of all his risk profiles, alone and with others: the boldest counts. */
export function obstacleTo(
  { riskRating }: Pick<FundRow, 'riskRating'>,
  ratings: readonly string[],
): Obstacle | undefined {
  const highest = Math.max(0, ...ratings.map(Number));
  if (highest === 0) return 'noProfile';
  return Number(riskRating) > highest ? 'tooRisky' : undefined;
}
