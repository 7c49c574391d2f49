/*
 * Declares the addresses of the bonds domain, the guards before each and the screen that it loads.
 * Sign-on is the first guard everywhere, followed by one from the road. Two of the screens serve
 * two addresses each and are given different route data.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { bondRoad, needsInvestor, needsInvestorForMore, steps } from './road';

/** Investors look around among the bank's bonds, and keep an eye on some. */
export const bonds = defineDomain({
  name: 'bonds',
  routes: [
    {
      path: steps.introduction,
      data: { link: 'EBONDSINTRO' },
      canActivate: [signedOn, bondRoad.step()],
      // The import runs only when the route is opened, so the screen's code is not loaded with
      // this list of routes.
      loadComponent: () => import('./screens/introduction').then((screen) => screen.Introduction),
    },
    {
      path: steps.relationship,
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: steps.categories,
      canActivate: [signedOn, needsInvestor],
      loadComponent: () => import('./screens/categories').then((screen) => screen.Categories),
    },
    {
      path: steps.listing,
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, needsInvestorForMore],
      // By default Angular does not run guards again when only the query changes. The setting
      // above makes it do so, and needsInvestorForMore is asked each time.
      loadComponent: () => import('./screens/find-bonds').then((screen) => screen.FindBonds),
    },
    // The list of bonds, by the address that other features know it by.
    {
      path: 'ebonds/ebonds-search-yield',
      data: { saysHoursOnly: true },
      canActivate: [signedOn, needsInvestor],
      // Shares its screen with the listing, but has a guard of its own and keeps Angular's default
      // for a changed query.
      loadComponent: () => import('./screens/find-bonds').then((screen) => screen.FindBonds),
    },
    {
      path: steps.refine,
      data: { isRefined: true },
      canActivate: [signedOn, bondRoad.step()],
      // The same screen as for the filter step below; isRefined in the route data tells the two
      // apart.
      loadComponent: () => import('./screens/filter-bonds').then((screen) => screen.FilterBonds),
    },
    {
      path: steps.filter,
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/filter-bonds').then((screen) => screen.FilterBonds),
    },
    {
      path: steps.watchlist,
      data: { link: 'EBONDSWATCHLIST' },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/watchlist').then((screen) => screen.Watchlist),
    },
    {
      path: steps.questions,
      data: { link: 'EBONDSFAQ' },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/questions').then((screen) => screen.Questions),
    },
  ],
});
