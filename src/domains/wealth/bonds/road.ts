import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { lookUp } from '#base/words';
import { Road } from '#core/session/road';
import { investorAsides } from '../shared/asides';
import type { BondRelationship } from '../shared/bond-records';
import { ChosenInvestor } from '../shared/chosen-investor';
import type { Hindrance } from '../shared/hindrances';
import type { BondSearch, Category, Choices } from './search';

/** What the customer does at each address. */
export const steps = {
  introduction: 'ebonds/ebonds-intro',
  relationship: 'ebonds/ebonds-select-relationship',
  categories: 'ebonds/ebonds-categories',
  listing: 'ebonds/ebonds-browse-listing',
  filter: 'ebonds/ebonds-filter',
  refine: 'ebonds/ebonds-filter-Refine',
  watchlist: 'ebonds/watch-list',
  questions: 'ebonds/ebonds-faq',
  openAccount: 'ebonds/ebonds-account-opening',
  /** With the bond's `securityCode`, as the next. */
  bond: 'ebonds/ebonds-100',
  buy: 'ebonds/ebonds-input-buy',
} as const;

/** One look around among the bank's bonds. */
interface BondVisit {
  /** The bank has let them invest in bonds. */
  admitted?: BondRelationship;
  /** The code of the bond that he has chosen last from the bank's own choice. */
  topPick?: string;
  /** He has opened the bond from his watchlist. */
  isFromWatchlist?: boolean;
  /** Begins with the list of bonds. */
  search?: BondSearch;
  /** What his watchlist is narrowed down by. */
  watched: Choices;
}

const others = '/ebonds/';

/** The visit waits behind a bond's details, its purchase and its sale, and behind what those take. */
export const bondRoad = new Road((): BondVisit => ({ watched: {} }), steps.introduction, [
  others,
  ...investorAsides,
]);

const enter = bondRoad.step();

/** What keeps the customer from investing in bonds with a relationship. */
export function obstacleOf({
  needsProfile,
  knowsBonds,
  errorMessage,
}: Pick<BondRelationship, 'needsProfile' | 'knowsBonds' | 'errorMessage'>):
  Hindrance | 'expired' | 'notAllowed' | undefined {
  if (errorMessage === 'RISK_PROFILE_EXPIRED') return 'expired';
  if (needsProfile || errorMessage === 'NO_RISK_PROFILE') return 'profile';
  if (!knowsBonds) return 'knowledge';
  return errorMessage ? 'notAllowed' : undefined;
}

const codes = { NO_RISK_PROFILE: undefined, RISK_PROFILE_EXPIRED: undefined };

/** The obstacle in the bank's own words, where it has more than a code for it. */
export const reasonOf = ({ errorMessage }: Pick<BondRelationship, 'errorMessage'>): string | undefined =>
  lookUp(codes, errorMessage, errorMessage);

export const isAdmitted = ({ isChosen }: ChosenInvestor): boolean => isChosen(bondRoad.state.admitted ?? {});

/**
 * For a route that needs to know who invests. Whoever has not said so is asked first, and then comes back to the same
 * address. So does whoever has said it elsewhere, once the bank has nothing against it.
 */
export const needsInvestor: CanActivateFn = (route, target) => {
  void enter(route, target);
  if (isAdmitted(inject(ChosenInvestor))) return true;
  return inject(Router).createUrlTree([steps.relationship], { queryParams: { heading: target.url } });
};

/** Asks for whom the customer invests, unless he has come from there to look at the top picks first. */
export const needsInvestorForMore: CanActivateFn = (route, target) => {
  const answer = needsInvestor(route, target);
  const { queryParamMap: address } = route;
  const category = bondRoad.state.search?.category ?? address.get('selectorLabel');
  return (address.get('fromSelection') && category === 'TopPicks') || answer;
};

/** Begins another search, and says at which address. */
export function searchFor(category: Category): string {
  bondRoad.state.search = undefined;
  return `${steps.listing}?selectorLabel=${category}`;
}

/** Where the customer was heading when he was asked for whom he invests. */
export const headingIn = (address: string | null): string | undefined =>
  address?.startsWith(others) ? address : undefined;

/** Whether the bank has led him to this bond. */
export const isFromTopPicks = (securityCode: string): boolean => bondRoad.state.topPick === securityCode;
