import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** Private clients see what researchers say of the markets. */
export const researchVideos = defineDomain({
  name: 'research-videos',
  routes: [
    {
      path: 'zjq-ondrella',
      data: { link: 'ZJQONDRELLA' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/research').then((screen) => screen.ResearchVideoPageComponent),
    },
  ],
});
