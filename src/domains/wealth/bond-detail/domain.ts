import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { calculationRoad, isCalculated, steps } from './road';

/** Investors see what a bond promises and what is special about it, try out an order, and watch, buy or sell it. */
export const bondDetail = defineDomain({
  name: 'bond-detail',
  routes: [
    {
      path: steps.bond,
      canActivate: [signedOn, followsInvestor, calculationRoad.step()],
      loadComponent: () => import('./screens/bond').then((screen) => screen.BondDetailScreen),
    },
    {
      path: steps.calculation,
      canActivate: [signedOn, calculationRoad.step(), isCalculated],
      loadComponent: () =>
        import('./screens/calculation').then((screen) => screen.BondCalculatorResultScreen),
    },
  ],
});
