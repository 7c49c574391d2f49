import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** Credit limits of cards. Its screens are the children of the one frame. */
export const pcl = defineDomain({
  name: 'pcl',
  routes: [
    {
      path: 'pcl',
      canActivate: [signedOn],
      loadComponent: () => import('./pcl').then((frame) => frame.Pcl),
      children: [],
    },
  ],
});
