import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, payBillRoad } from './road';

/** Customers pay bills: to their payees, and to companies that they look up. */
export const payBill = defineDomain({
  name: 'pay-bill',
  routes: [
    {
      path: 'pnt/paybill_200',
      data: { link: 'PAYBILL' },
      canActivate: [signedOn, payBillRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-payee').then((screen) => screen.ChoosePayee),
    },
    {
      path: 'pnt/paybill_280',
      canActivate: [signedOn, payBillRoad.step(({ biller, payment }) => biller && !payment.isSpent)],
      loadComponent: () => import('./screens/enter-details').then((screen) => screen.EnterDetails),
    },
    {
      path: 'pnt/paybill_285',
      canActivate: [signedOn, payBillRoad.step(({ biller }) => biller)],
      loadComponent: () => import('./screens/find-reference').then((screen) => screen.FindReference),
    },
    {
      path: 'pnt/paybill_300',
      canActivate: [signedOn, payBillRoad.step(({ recipient, payment }) => recipient && !payment.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewBill),
    },
    {
      path: 'pnt/paybill_305',
      canActivate: [signedOn, payBillRoad.step(({ recipient, payment }) => recipient && !payment.isSpent)],
      loadComponent: () => import('./screens/change-references').then((screen) => screen.ChangeReferences),
    },
    {
      path: 'pnt/paybill_500',
      canActivate: [signedOn, payBillRoad.step(({ payment }) => payment.outcome?.kind === 'done')],
      loadComponent: () => import('./screens/result').then((screen) => screen.BillResult),
    },
    {
      // Other ways to pay lead here, too.
      path: 'pnt/paybill_900',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/failure').then((screen) => screen.PaymentFailure),
    },
  ],
});
