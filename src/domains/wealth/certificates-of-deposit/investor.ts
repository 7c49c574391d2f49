import type { BondRelationship } from '../shared/bond-records';
import type { CertificateRecord } from './records';

/** What the investor has to put right before he can order a certificate. */
export type Obstacle = 'profile' | 'risk' | 'knowledge';

export function obstaclesFor(
  { productRiskRating }: Pick<CertificateRecord, 'productRiskRating'>,
  { riskRating, knowsBonds }: Pick<BondRelationship, 'riskRating' | 'knowsBonds'>,
): readonly Obstacle[] {
  const due: Readonly<Record<Obstacle, boolean>> = {
    profile: !riskRating,
    risk: Number(productRiskRating) > Number(riskRating),
    knowledge: !knowsBonds,
  };
  return (Object.keys(due) as Obstacle[]).filter((one) => due[one]);
}
