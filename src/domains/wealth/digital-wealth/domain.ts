import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginDigitalWealth } from '../shared/digital-wealth';
import { beginFirstInvestment } from './first-investment';

/** Customers learn what digital wealth is, become clients of it, and choose how to begin. */
export const digitalWealth = defineDomain({
  name: 'digital-wealth',
  routes: [
    {
      path: 'digital-wealth/onboarding',
      data: { link: ['KRQONBOARDING', 'FCOINTRO'] },
      canActivate: [signedOn],
      loadComponent: () =>
        import('./screens/onboarding').then((screen) => screen.KrqIntroOnboarding100Component),
    },
    {
      path: 'krq-qjv/investment-selector-100',
      data: { link: 'INVESTMENTSELECTOR' },
      // A link with his choice, or with another challenge of the outside platform, may come while the screen shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, beginDigitalWealth, beginFirstInvestment],
      loadComponent: () =>
        import('./screens/choose-investment').then((screen) => screen.InvestmentSelectorDashboardComponent),
    },
  ],
});
