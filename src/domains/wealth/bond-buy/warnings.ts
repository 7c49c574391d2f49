import type { BondSide } from '../shared/bond-limits';
import type { ReviewedBondOrder } from '../shared/bond-records';
import { type VcNotice, vcValidationCheck } from '../shared/vc-validation';

/** What the customer hears before he can review his order: one after the other. */
export type OrderWarning = 'collateral' | 'concentration' | 'disclaimer' | 'late' | 'care';

export const careFor = (order: Pick<ReviewedBondOrder, 'vcStatus'>, side: BondSide): VcNotice | undefined =>
  vcValidationCheck('ebonds', side, order.vcStatus);

/** Whoever passes a limit, and doesn't only come near it, says that he knows what he does. */
export function warningsFor(
  order: Pick<
    ReviewedBondOrder,
    'concentrationCheckResult' | 'insufficientCollateralFlag' | 'isLate' | 'vcStatus'
  >,
  side: BondSide,
): readonly OrderWarning[] {
  const { concentrationCheckResult: places, isLate } = order;
  const due: Readonly<Record<OrderWarning, boolean>> = {
    collateral: order.insufficientCollateralFlag,
    concentration: places.length > 0,
    disclaimer: places.some(({ categoryResult }) => categoryResult === 'F'),
    late: isLate,
    care: careFor(order, side) !== undefined,
  };
  return (Object.keys(due) as OrderWarning[]).filter((one) => due[one]);
}
