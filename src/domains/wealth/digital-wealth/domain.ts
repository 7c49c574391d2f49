import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** Customers learn what digital wealth is, and become clients of it. */
export const digitalWealth = defineDomain({
  name: 'digital-wealth',
  routes: [
    {
      path: 'digital-wealth/onboarding',
      data: { link: 'KRQONBOARDING' },
      canActivate: [signedOn],
      loadComponent: () =>
        import('./screens/onboarding').then((screen) => screen.KrqIntroOnboarding100Component),
    },
  ],
});
