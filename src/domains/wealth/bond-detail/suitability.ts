import type { BondRecord, BondRelationship } from '../shared/bond-records';

/** Why nobody can buy a bond at present, or why this customer can't. */
export type Obstacle = NonNullable<BondRecord['buyStop']> | 'professional' | 'profile' | 'knowledge' | 'risk';

type Investor = Pick<BondRelationship, 'riskRating' | 'knowsBonds' | 'isProfessional'>;
type Offered = Pick<BondRecord, 'buyStop' | 'professionalInvestorFlag' | 'riskRating'>;

function obstacleFor(
  { professionalInvestorFlag, riskRating }: Offered,
  investor: Investor,
): Obstacle | undefined {
  if (professionalInvestorFlag && !investor.isProfessional) return 'professional';
  if (!investor.riskRating) return 'profile';
  if (!investor.knowsBonds) return 'knowledge';
  return Number(riskRating) > Number(investor.riskRating) ? 'risk' : undefined;
}

/** He may invest alone and with others: one of them who may buy the bond is enough. */
export function obstacleTo(bond: Offered, investors: readonly Investor[]): Obstacle | undefined {
  if (bond.buyStop) return bond.buyStop;
  const obstacles = investors.map((investor) => obstacleFor(bond, investor));
  return obstacles.every(Boolean) ? obstacles[0] : undefined;
}
