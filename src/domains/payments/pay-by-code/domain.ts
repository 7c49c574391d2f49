import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { codeRoad, steps } from './road';

/** Customers have their cards paid in shops, by a code that is scanned there. */
export const payByCode = defineDomain({
  name: 'pay-by-code',
  routes: [
    {
      path: steps.chooseCard,
      data: { link: 'PAYBYCODE' },
      canActivate: [signedOn, codeRoad.step()],
      loadComponent: () => import('./screens/choose-card').then((screen) => screen.CodeGenerator100),
    },
    {
      path: steps.showCode,
      canActivate: [signedOn, codeRoad.step(({ card }) => card)],
      loadComponent: () => import('./screens/show-code').then((screen) => screen.CodeGenerator700),
    },
  ],
});
