import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, payToCardRoad, takeNamedCard } from './road';

/** Customers pay their credit cards. */
export const payToCard = defineDomain({
  name: 'pay-to-card',
  routes: [
    {
      path: 'pnt/paytocard_100',
      data: { link: 'PAYTOCARD' },
      canActivate: [signedOn, payToCardRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-card').then((screen) => screen.ChooseCard),
    },
    {
      path: 'pnt/paytocard_300',
      data: { link: 'PAYTHISCARD' },
      canActivate: [signedOn, payToCardRoad.step(), beginAnew],
      // Whoever comes from a card's statement has chosen it there.
      resolve: { card: takeNamedCard },
      loadComponent: () => import('./screens/choose-amount').then((screen) => screen.ChooseAmount),
    },
    {
      path: 'pnt/paytocard_200',
      canActivate: [signedOn, payToCardRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/choose-source').then((screen) => screen.ChooseSource),
    },
    {
      path: 'pnt/paytocard_400',
      canActivate: [signedOn, payToCardRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewPayment),
    },
    {
      path: 'pnt/paytocard_500',
      canActivate: [signedOn, payToCardRoad.step(({ payment }) => payment.outcome?.kind === 'done')],
      loadComponent: () => import('./screens/result').then((screen) => screen.PaymentResult),
    },
  ],
});
