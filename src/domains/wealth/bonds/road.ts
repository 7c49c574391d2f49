import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Road } from '#core/session/road';
import type { BondRelationship } from '../shared/bond-records';
import type { BondSearch, Category, Choices } from './search';

/** What the customer does at each address. */
export const steps = {
  introduction: 'ebonds/ebonds-intro',
  relationship: 'ebonds/ebonds-select-relationship',
  categories: 'ebonds/ebonds-categories',
  listing: 'ebonds/ebonds-browse-listing',
  filter: 'ebonds/ebonds-filter-Refine',
  watchlist: 'ebonds/watch-list',
  questions: 'ebonds/ebonds-faq',
  openAccount: 'ebonds/ebonds-account-opening',
  /** With the bond's `securityCode`. */
  bond: 'ebonds/ebonds-100',
} as const;

/** One look around among the bank's bonds. */
interface BondVisit {
  /** For whom he looks around. */
  relationship?: BondRelationship;
  /** Begins with the list of bonds. */
  search?: BondSearch;
  /** What his watchlist is narrowed down by. */
  watched: Choices;
}

const others = '/ebonds/';

/** A bond's details, its purchase and its sale, and a word with the bank: the visit waits behind them. */
export const bondRoad = new Road((): BondVisit => ({ watched: {} }), steps.introduction, [others, '/help/']);

const enter = bondRoad.step();

/**
 * For a route that needs to know who invests. Whoever has not said so is asked first, and then comes back to the same
 * address.
 */
export const needsInvestor: CanActivateFn = (route, target) => {
  void enter(route, target);
  if (bondRoad.state.relationship) return true;
  return inject(Router).createUrlTree([steps.relationship], { queryParams: { heading: target.url } });
};

/** Begins another search, and says at which address. */
export function searchFor(category: Category): string {
  bondRoad.state.search = undefined;
  return `${steps.listing}?selectorLabel=${category}`;
}

/** Where the customer was heading when he was asked for whom he invests. */
export const headingIn = (address: string | null): string | undefined =>
  address?.startsWith(others) ? address : undefined;

/** For whom the customer looks around, with the profile and the accounts that the bank has told then. */
export const chosenInvestor = (): BondRelationship | undefined => bondRoad.state.relationship;
