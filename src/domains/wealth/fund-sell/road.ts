import type { CanActivateFn } from '@angular/router';
import type { Decimal } from '#base/money';
import { joined } from '#base/text';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { SettlementAccount } from '../shared/fund-records';
import { creditedIn, type FundHolding, type SellPreconfirmation, type SoldFund } from '../shared/fund-sales';

/** What the customer does at each address. */
export const steps = {
  units: 'mutual-fund-sell/mf-sell-200',
  review: 'mutual-fund-sell/mf-sell-600',
  result: 'mutual-fund-sell/mf-sell-700',
} as const;

/** One sale of what he holds of a fund. */
export interface FundSale {
  /** What the last link has named, by which he has come. */
  named?: string;
  /** It has named a fund, and not only whose it is. */
  namesFund?: boolean;
  fundDetail?: FundHolding;
  /** As it stands in the field. */
  typedUnits: string;
  /** As it stands in the field where money-market funds are sold, by an amount of money. */
  typedAmount: string;
  /** There, he has chosen to sell all of it. */
  sellsAll: boolean;
  unitsToRedeem?: Decimal;
  /** Those that can get the money. */
  settlementAccounts: readonly SettlementAccount[];
  settlementAccount?: SettlementAccount;
  /** What the bank makes of just this sale. */
  preConfirmation?: SellPreconfirmation;
  readonly order: Submission<SoldFund>;
}

export const fundSaleRoad = new Road(
  (scope): FundSale => ({
    typedUnits: '',
    typedAmount: '',
    sellsAll: false,
    settlementAccounts: [],
    order: new Submission(scope),
  }),
  steps.units,
);

/** Another sale than the one that the bank has priced last: its review can't be opened any longer. */
export function changeSale(change: Partial<FundSale>): void {
  Object.assign(fundSaleRoad.state, { preConfirmation: undefined, ...change });
}

const nothingTyped = { typedUnits: '', typedAmount: '', sellsAll: false, unitsToRedeem: undefined };

/** Another fund can have another currency, and so other accounts that get its money. */
export const chooseHolding = (fundDetail?: FundHolding): void =>
  changeSale({ ...nothingTyped, fundDetail, settlementAccounts: [], settlementAccount: undefined });

export const isSame = (one: FundHolding, other?: FundHolding): boolean =>
  one.fundCode === other?.fundCode && one.mfAccountId === other.mfAccountId;

/** What he has chosen before, as it is now; else the proposal, if there is one. */
export function proposeHolding(all: readonly FundHolding[], proposal?: FundHolding): void {
  const known = all.find((one) => isSame(one, fundSaleRoad.state.fundDetail));
  if (known) fundSaleRoad.state.fundDetail = known;
  else chooseHolding(proposal);
}

/** The bank proposes the account that gets the money. What he has chosen himself stays. */
export function offerAccounts(settlementAccounts: readonly SettlementAccount[]): void {
  const { settlementAccount: chosen, fundDetail } = fundSaleRoad.state;
  const known = settlementAccounts.find(({ accountId }) => accountId === chosen?.accountId);
  // The sale is the same, and so is its price: the answer can come after the bank has named that.
  if (known) Object.assign(fundSaleRoad.state, { settlementAccounts, settlementAccount: known });
  else changeSale({ settlementAccounts, settlementAccount: creditedIn(settlementAccounts, fundDetail) });
}

/** Whoever comes back from a sale that is done begins another, and so does who comes by a link that names another fund. */
export const beginSale: CanActivateFn = ({ queryParamMap: address }) => {
  if (fundSaleRoad.state.order.isSpent) fundSaleRoad.end();
  const named = joined(' ', address.get('fundCode'), address.get('accountId'), address.get('relationshipId'));
  const { state } = fundSaleRoad;
  if (named && named !== state.named) chooseHolding();
  if (named) Object.assign(state, { named, namesFund: Boolean(address.get('fundCode')) });
  return true;
};

export const isPriced = ({ order, preConfirmation }: FundSale): boolean =>
  !order.isSpent && preConfirmation !== undefined;
