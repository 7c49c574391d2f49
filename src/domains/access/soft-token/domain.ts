import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** The soft token in the phone: its set-up among the security features, and its settings. */
export const softToken = defineDomain({
  name: 'soft-token',
  routes: [
    {
      path: 'auth/SetupDigipass',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/setup-digipass').then((screen) => screen.SetupDigipass),
    },
    {
      path: 'auth/DigipassSettings200',
      data: { link: 'SOFTTOKEN' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/digipass-settings').then((screen) => screen.DigipassSettings),
    },
  ],
});
