import type { FundRow } from '../shared/fund-records';

/** Why a customer can't buy a fund. */
type Obstacle = 'noProfile' | 'tooRisky';

/** How the texts say so, and lead to where he can put it right. */
export const obstacleTexts = {
  noProfile: { text: 'Txt_RiskRatingNotAvailable', link: 'Link_CompleteRiskProfile' },
  tooRisky: { text: 'Txt_TooRisky', link: 'Link_SeeRiskProfile' },
} as const satisfies Readonly<Record<Obstacle, object>>;

/** @param ratings of all his risk profiles, alone and with others: the boldest counts. */
export function obstacleTo(
  { riskRating }: Pick<FundRow, 'riskRating'>,
  ratings: readonly string[],
): Obstacle | undefined {
  // What is no number counts for nothing.
  const highest = Math.max(0, ...ratings.map((rating) => Number(rating) || 0));
  if (highest === 0) return 'noProfile';
  return Number(riskRating) > highest ? 'tooRisky' : undefined;
}
