/*
 * Sets up the page for referring friends, which opens only past the `signedOn` guard and is loaded
 * when its route is visited.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** Customers bring friends to the bank. */
export const referAFriend = defineDomain({
  name: 'refer-a-friend',
  routes: [
    {
      path: 'refer-a-friend',
      data: { link: 'LUMORA_REFERAFRIEND' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/share').then((screen) => screen.EmgmShareComponent),
    },
  ],
});
