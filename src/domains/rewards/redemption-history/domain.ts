import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** What the points of a card have been given for. */
export const redemptionHistory = defineDomain({
  name: 'redemption-history',
  routes: [
    {
      path: 'redemption-history/redemption-history-100',
      data: { link: 'REDEMPTIONHISTORY' },
      canActivate: [signedOn],
      loadComponent: () => import('./history').then((screen) => screen.RedemptionHistory),
    },
  ],
});
