import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import type { Decimal } from '#base/money';
import { DeeplinkService } from '#core/routing/deeplink-service';
import { Road } from '#core/session/road';
import { investorAsides } from '../shared/asides';
import type { SortOrder } from './money-market';

/** What the customer does at each address. */
export const steps = {
  find: 'mutual-fund-search-krq',
  calculator: 'mutual-fund-search-krq/maximize-interest',
  /** The search for funds of all kinds. */
  allFunds: 'mutual-fund-search-krq/krq-fund-search-landing',
  details: 'mutual-fund/mf-trade-350-krq',
} as const;

/** With which the customer has left the calculator. */
interface Figures {
  readonly currency: string;
  readonly initial: Decimal;
  readonly monthly: Decimal;
  readonly rate?: number;
  readonly year: number;
}

/** A customer looks for a fund, by way of the calculator if he likes. */
interface Search {
  sortBy: SortOrder;
  keyword: string;
  currency?: string;
  /** Missing until he has calculated something. */
  figures?: Figures;
}

/** Behind all other funds, a fund's details and its purchase, and what may stand against that, the search waits. */
const asides = ['/mutual-fund/', '/mutual-fund-search-krq/krq-', ...investorAsides];

export const searchRoad = new Road(
  (): Search => ({ sortBy: 'YIELD_RANGE', keyword: '' }),
  steps.find,
  asides,
);

/** Who says so at the same address looks for all kinds of funds. */
export const forMoneyMarket: CanActivateFn = ({ queryParamMap, queryParams }) =>
  queryParamMap.get('entryPoint') !== 'mutualfund' ||
  inject(Router).createUrlTree([steps.allFunds], { queryParams });

/** The phone's link begins another search. */
export const enter: CanActivateFn = () => {
  const deeplink = inject(DeeplinkService);
  if (deeplink.isRequestedDeeplink('COFFREL')) {
    deeplink.clearSelection();
    searchRoad.end();
  }
  return true;
};
