import type { BondRecord, BondRelationship } from './bond-records';

/** Why nobody can buy a bond at present, or why this customer can't. */
export type Obstacle =
  NonNullable<BondRecord['buyStop']> | 'profile' | 'knowledge' | 'risk' | 'horizon' | 'openHorizon';

export interface Investor extends Pick<BondRelationship, 'needsProfile' | 'knowsBonds' | 'riskRating'> {
  /** The bond is paid back before he needs the money. Missing where he hasn't said when that is. */
  readonly hasTime?: boolean;
}
type Offered = Pick<BondRecord, 'buyStop' | 'riskRating'>;

function obstacleFor({ riskRating }: Offered, investor: Investor): Obstacle | undefined {
  if (investor.needsProfile) return 'profile';
  if (!investor.knowsBonds) return 'knowledge';
  if (Number(riskRating) > Number(investor.riskRating)) return 'risk';
  if (investor.hasTime === undefined) return 'openHorizon';
  return investor.hasTime ? undefined : 'horizon';
}

/** He may invest alone and with others: one of them who may buy the bond is enough. */
export function obstacleTo(bond: Offered, investors: readonly Investor[]): Obstacle | undefined {
  if (bond.buyStop) return bond.buyStop;
  const obstacles = investors.map((investor) => obstacleFor(bond, investor));
  return obstacles.every(Boolean) ? obstacles[0] : undefined;
}
