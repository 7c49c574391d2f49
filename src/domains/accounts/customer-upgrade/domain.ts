import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { home } from '#core/routing/home';
import { signedOn } from '#core/sign-on/signed-on';

/** Without its campaign there is nothing to answer. */
const namesOffer: CanActivateFn = ({ queryParamMap }) =>
  queryParamMap.has('campaignId') || inject(Router).parseUrl(home);

/** Offers to change the banking relationship: to more services, or to fewer. */
export const customerUpgrade = defineDomain({
  name: 'customer-upgrade',
  routes: [
    {
      path: 'cust-upgrade',
      data: { link: 'CUSTUPGRADE' },
      canActivate: [signedOn, namesOffer],
      loadComponent: () => import('./offer').then((screen) => screen.Offer),
    },
  ],
});
