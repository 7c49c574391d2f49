import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { bondRoad, needsInvestor, needsInvestorForMore } from './road';

/** Investors look around among the bank's bonds, and keep an eye on some. */
export const bonds = defineDomain({
  name: 'bonds',
  routes: [
    {
      path: 'ebonds/ebonds-intro',
      data: { link: 'EBONDSINTRO' },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/introduction').then((screen) => screen.Introduction),
    },
    {
      path: 'ebonds/ebonds-select-relationship',
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseRelationship),
    },
    {
      path: 'ebonds/ebonds-categories',
      canActivate: [signedOn, needsInvestor],
      loadComponent: () => import('./screens/categories').then((screen) => screen.Categories),
    },
    {
      path: 'ebonds/ebonds-browse-listing',
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, needsInvestorForMore],
      loadComponent: () => import('./screens/find-bonds').then((screen) => screen.FindBonds),
    },
    // The list of bonds, by the address that other features know it by.
    {
      path: 'ebonds/ebonds-search-yield',
      data: { saysHoursOnly: true },
      canActivate: [signedOn, needsInvestor],
      loadComponent: () => import('./screens/find-bonds').then((screen) => screen.FindBonds),
    },
    {
      path: 'ebonds/ebonds-filter-Refine',
      data: { isRefined: true },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/filter-bonds').then((screen) => screen.FilterBonds),
    },
    {
      path: 'ebonds/ebonds-filter',
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/filter-bonds').then((screen) => screen.FilterBonds),
    },
    {
      path: 'ebonds/watch-list',
      data: { link: 'EBONDSWATCHLIST' },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/watchlist').then((screen) => screen.Watchlist),
    },
    {
      path: 'ebonds/ebonds-faq',
      data: { link: 'EBONDSFAQ' },
      canActivate: [signedOn, bondRoad.step()],
      loadComponent: () => import('./screens/questions').then((screen) => screen.Questions),
    },
  ],
});
