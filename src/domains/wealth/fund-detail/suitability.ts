import type { FundRelationship, FundRow } from '../shared/fund-records';

/** Why a customer can't buy a fund. */
export type Obstacle = 'noProfile' | 'tooRisky';

/** He may have several risk profiles, alone and with others: the boldest counts. */
export function obstacleTo(
  { riskRating }: Pick<FundRow, 'riskRating'>,
  relationships: readonly Pick<FundRelationship, 'riskRating'>[],
): Obstacle | undefined {
  const highest = Math.max(0, ...relationships.map((one) => Number(one.riskRating ?? 0)));
  if (highest === 0) return 'noProfile';
  return Number(riskRating) > highest ? 'tooRisky' : undefined;
}
