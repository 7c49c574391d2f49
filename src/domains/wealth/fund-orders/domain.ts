import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';

/** Investors look up what they have ordered of funds, and the accounts that hold and pay for it. */
export const fundOrders = defineDomain({
  name: 'fund-orders',
  routes: [
    {
      path: 'fund-orders/orders',
      data: { link: 'MUTUALFUNDORDERS' },
      // A link with others may come while the page shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, followsInvestor],
      loadComponent: () => import('./screens/orders').then((screen) => screen.MfOrderDetailsListComponent),
    },
    {
      path: 'fund-orders/account',
      data: { link: 'MFACCOUNTINFO' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/account').then((screen) => screen.MfAccountInfoComponent),
    },
  ],
});
