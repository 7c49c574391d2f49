/*
 * Lays out the routes of the fund search, which runs in two variants, standard and krq. Both use
 * the same screens for finding, filtering and comparing; the `variant` in the route data and the
 * guards of the matching road tell them apart. The find routes enter a search, while filter and
 * compare hand their road a condition on the state of that search. The introduction, the choice of
 * relationship and the learn-more page belong to the standard road alone.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { beginDigitalWealth } from '../shared/digital-wealth';
import { enter, searchRoads, steps } from './road';
import { mostCompared, type Search } from './search';

const { standard, krq } = searchRoads;

/**
 * Condition for the filter pages, which work on a search already under way.
 */
const hasBegun = (search: Search) => search.hasBegun;
/**
 * Comparing takes at least two funds and at most mostCompared, that number included. One pick does
 * not meet the condition, two do, and one more than mostCompared does not.
 */
const canCompare = ({ picks }: Search) => picks.length > 1 && picks.length <= mostCompared;

/**
 * The three loaders are shared by both variants. The import runs when a route is opened, so the
 * screens stay out of the first download.
 */
const loadFindFunds = () => import('./screens/find-funds').then((screen) => screen.FindFunds);
const loadFilterFunds = () => import('./screens/filter-funds').then((screen) => screen.FilterFunds);
const loadCompareFunds = () => import('./screens/compare-funds').then((screen) => screen.CompareFunds);

/** Customers search the bank's funds, compare them, and take one to the purchase. */
export const fundSearch = defineDomain({
  name: 'fund-search',
  routes: [
    {
      path: 'mutual-fund-search/fund-search-intro',
      data: { link: 'MUTUALFUNDSEARCH' },
      canActivate: [signedOn, followsInvestor, standard.step(), enter('standard')],
      loadComponent: () => import('./screens/before-you-start').then((screen) => screen.BeforeYouStart),
    },
    {
      path: 'mutual-fund-search/fund-search-relationship',
      canActivate: [signedOn, standard.step()],
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: steps.standard.find,
      data: { variant: 'standard' },
      canActivate: [signedOn, followsInvestor, standard.step(), enter('standard')],
      loadComponent: loadFindFunds,
    },
    {
      path: steps.standard.filter,
      data: { variant: 'standard' },
      canActivate: [signedOn, standard.step(hasBegun)],
      loadComponent: loadFilterFunds,
    },
    {
      path: steps.standard.compare,
      data: { variant: 'standard' },
      canActivate: [signedOn, standard.step(canCompare)],
      loadComponent: loadCompareFunds,
    },
    {
      path: 'mutual-fund-search/fund-search-mutual-fund',
      canActivate: [signedOn, standard.step()],
      loadComponent: () => import('./screens/learn-more').then((screen) => screen.LearnMore),
    },
    {
      path: steps.krq.find,
      data: { link: 'KRQMUTUALFUNDSEARCH', variant: 'krq' },
      canActivate: [signedOn, followsInvestor, krq.step(), beginDigitalWealth, enter('krq')],
      loadComponent: loadFindFunds,
    },
    {
      path: steps.krq.filter,
      data: { variant: 'krq' },
      canActivate: [signedOn, krq.step(hasBegun)],
      loadComponent: loadFilterFunds,
    },
    {
      path: steps.krq.compare,
      data: { variant: 'krq' },
      canActivate: [signedOn, krq.step(canCompare)],
      loadComponent: loadCompareFunds,
    },
  ],
});
