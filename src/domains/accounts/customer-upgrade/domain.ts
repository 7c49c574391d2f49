import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** Offers to change the banking relationship: to more services, or to fewer. */
export const customerUpgrade = defineDomain({
  name: 'customer-upgrade',
  routes: [
    {
      path: 'cust-upgrade',
      canActivate: [signedOn],
      loadComponent: () => import('./offer').then((screen) => screen.Offer),
    },
  ],
});
