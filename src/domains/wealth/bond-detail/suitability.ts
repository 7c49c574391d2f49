import { addMonths, today } from '#base/days';
import type { BondRecord, BondRelationship } from '../shared/bond-records';

/** Why nobody can buy a bond at present, or why this customer can't. */
export type Obstacle =
  NonNullable<BondRecord['buyStop']> | 'professional' | 'profile' | 'knowledge' | 'risk' | 'horizon';

type Investor = Pick<
  BondRelationship,
  'riskRating' | 'knowsBonds' | 'investmentTimeHorizon' | 'isProfessional'
>;
type Offered = Pick<BondRecord, 'buyStop' | 'professionalInvestorFlag' | 'riskRating' | 'maturityDate'>;

/** Paid back before he needs the money. */
const isDueInTime = ({ maturityDate }: Offered, { investmentTimeHorizon: years }: Investor): boolean =>
  years === undefined || (maturityDate !== undefined && maturityDate <= addMonths(today(), 12 * years));

function obstacleFor(bond: Offered, investor: Investor): Obstacle | undefined {
  if (bond.professionalInvestorFlag && !investor.isProfessional) return 'professional';
  if (!investor.riskRating) return 'profile';
  if (!investor.knowsBonds) return 'knowledge';
  if (Number(bond.riskRating) > Number(investor.riskRating)) return 'risk';
  return isDueInTime(bond, investor) ? undefined : 'horizon';
}

/** He may invest alone and with others: one of them who may buy the bond is enough. */
export function obstacleTo(bond: Offered, investors: readonly Investor[]): Obstacle | undefined {
  if (bond.buyStop) return bond.buyStop;
  const obstacles = investors.map((investor) => obstacleFor(bond, investor));
  return obstacles.every(Boolean) ? obstacles[0] : undefined;
}
