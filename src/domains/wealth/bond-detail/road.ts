import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { Day } from '#base/days';
import { Road } from '#core/session/road';
import type { BondCosts, BondOrderWish, BondRecord } from '../shared/bond-records';

/** What the customer does at each address, with the bond's `securityCode`. */
export const steps = {
  bond: 'ebonds/ebonds-100',
  calculation: 'ebonds/ebonds-calculate-result',
  buy: 'ebonds/ebonds-input-buy',
  sell: 'ebonds/ebonds-input-sell',
} as const;

/** An order that the customer has tried out, and what the bank makes of it. */
export interface Calculated {
  readonly bond: BondRecord;
  readonly side: BondOrderWish['orderTransactionType'];
  readonly wish: Pick<BondOrderWish, 'quantity' | 'customerPrice'>;
  readonly costs: BondCosts;
  /** Missing where the bank hasn't said when it would take it. */
  readonly orderDate?: Day;
  /** It would change an order that he has placed. */
  readonly isChange: boolean;
}

interface Trial {
  last?: Calculated;
  /** He comes back for another try. */
  isAgain: boolean;
}

/** It waits behind the bond's purchase, and while he asks somebody. */
export const calculationRoad = new Road((): Trial => ({ isAgain: false }), steps.bond, [
  '/ebonds/',
  '/help/',
]);

/** A result without its calculation, as after a reload, leads to the bond. */
export const isCalculated: CanActivateFn = ({ queryParams }) =>
  calculationRoad.state.last !== undefined || inject(Router).createUrlTree([steps.bond], { queryParams });

/** What he has tried out last for this bond: for a new order, or for the change of one. */
export function lastTried(securityCode: string, isChange = false): Calculated['wish'] | undefined {
  const { last } = calculationRoad.state;
  return last?.bond.securityCode === securityCode && last.isChange === isChange ? last.wish : undefined;
}
