import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { screenerRoad, steps } from './road';

/** Investors find funds that are traded like shares, and take one to its order. */
export const etfScreener = defineDomain({
  name: 'etf-screener',
  routes: [
    {
      path: steps.find,
      data: { link: 'ETFSCREENER' },
      canActivate: [signedOn, screenerRoad.step()],
      loadComponent: () => import('./screens/find-etfs').then((screen) => screen.EtfScreenerComponent),
    },
    {
      path: steps.filter,
      canActivate: [signedOn, screenerRoad.step(({ range }) => range)],
      loadComponent: () => import('./screens/filter-etfs').then((screen) => screen.EtfFilterComponent),
    },
  ],
});
