import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginDigitalWealth } from '../shared/digital-wealth';

/** The home of investors: what they have, how it does, and the way to all that they can do with it. */
export const dashboard = defineDomain({
  name: 'wealth-dashboard',
  routes: [
    {
      path: 'wealth-dashboard/wealth-dashboard-200',
      data: { link: ['WEALTHDASHBOARD', 'wiwWealthDashboard', 'KRQWealthDashboard'] },
      canActivate: [signedOn, beginDigitalWealth],
      loadComponent: () => import('./screens/dashboard').then((screen) => screen.WealthDashboard),
    },
    {
      path: 'wealth-dashboard/market-news',
      canActivate: [signedOn, beginDigitalWealth],
      loadComponent: () => import('./screens/market-news').then((screen) => screen.MarketNews),
    },
  ],
});
