import type { CanActivateFn } from '@angular/router';
import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { SettlementAccount } from '../shared/fund-records';
import type { FundHolding, SellPreconfirmation, SoldFund } from '../shared/fund-sales';

/** What the customer does at each address. */
export const steps = {
  units: 'mutual-fund-sell/mf-sell-200',
  review: 'mutual-fund-sell/mf-sell-600',
  result: 'mutual-fund-sell/mf-sell-700',
} as const;

/** One sale of what he holds of a fund. */
export interface FundSale {
  fundDetail?: FundHolding;
  /** As it stands in the field. */
  typedUnits: string;
  unitsToRedeem?: Decimal;
  /** Those that can get the money. */
  settlementAccounts: readonly SettlementAccount[];
  settlementAccount?: SettlementAccount;
  /** What the bank makes of just this sale. */
  preConfirmation?: SellPreconfirmation;
  readonly order: Submission<SoldFund>;
}

export const fundSaleRoad = new Road(
  (scope): FundSale => ({ typedUnits: '', settlementAccounts: [], order: new Submission(scope) }),
  steps.units,
);

/** Whoever comes back from a sale that is done begins another. */
export const beginAfterSale: CanActivateFn = () => {
  if (fundSaleRoad.state.order.isSpent) fundSaleRoad.end();
  return true;
};

export const isPriced = ({ order, preConfirmation }: FundSale): boolean =>
  !order.isSpent && preConfirmation !== undefined;
