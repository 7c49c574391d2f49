import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Road } from '#core/session/road';
import type { BondRelationship } from '../shared/bond-records';

/** What the customer does at each address. */
export const steps = {
  introduction: 'ebonds/ebonds-intro',
  relationship: 'ebonds/ebonds-select-relationship',
  categories: 'ebonds/ebonds-categories',
  listing: 'ebonds/ebonds-browse-listing',
  filter: 'ebonds/ebonds-filter-Refine',
  watchlist: 'ebonds/watch-list',
  questions: 'ebonds/ebonds-faq',
  /** With the bond's `securityCode`. */
  bond: 'ebonds/ebonds-100',
} as const;

/** One look around among the bank's bonds. */
export interface BondVisit {
  /** For whom he looks around. */
  relationship?: BondRelationship;
  /** Where he was heading when he was asked for whom. */
  heading?: string;
}

/** A bond's details, its purchase and its sale: the visit waits behind them. */
export const bondRoad = new Road((): BondVisit => ({}), steps.introduction, ['/ebonds/']);

const enter = bondRoad.step();

/**
 * For a route that needs to know who invests. Whoever has not said so is asked first, and then comes back to the same
 * address.
 */
export const needsInvestor: CanActivateFn = (route, target) => {
  void enter(route, target);
  const { state } = bondRoad;
  if (state.relationship) return true;
  state.heading = target.url;
  return inject(Router).parseUrl(steps.relationship);
};

/** For whom the customer looks around, with the profile and the accounts that the bank has told then. */
export const chosenInvestor = (): BondRelationship | undefined => bondRoad.state.relationship;
