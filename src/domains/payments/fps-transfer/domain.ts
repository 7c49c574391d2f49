import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, fpsTransferRoad } from './road';

const hasPayee = fpsTransferRoad.step(({ payee, payment }) => payee && !payment.isSpent);

/** Customers pay others at once, by what the Faster Payment System knows them by. */
export const fpsTransfer = defineDomain({
  name: 'fps-transfer',
  routes: [
    {
      path: 'fps-transfer-krq/landing',
      data: { link: 'LUMORA_FPSTRANSFER' },
      canActivate: [signedOn, fpsTransferRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-payee').then((screen) => screen.FpsContacts100Component),
    },
    {
      path: 'fps-transfer-krq/payment-amount',
      canActivate: [signedOn, hasPayee],
      loadComponent: () =>
        import('./screens/choose-amount').then((screen) => screen.FpsAmountEntry200Component),
    },
    {
      path: 'fps-transfer-krq/payment-srcacc',
      canActivate: [signedOn, hasPayee],
      loadComponent: () => import('./screens/choose-source').then((screen) => screen.ChooseSource),
    },
    {
      path: 'fps-transfer-krq/payment-review',
      canActivate: [signedOn, fpsTransferRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.FpsPaymentReview600Component),
    },
    {
      path: 'fps-transfer-krq/payment-recurring',
      canActivate: [signedOn, fpsTransferRoad.step(({ amount, payment }) => amount && !payment.isSpent)],
      loadComponent: () => import('./screens/repeat').then((screen) => screen.RepeatTransfer),
    },
    {
      path: 'fps-transfer-krq/payment-confirmation',
      canActivate: [signedOn, fpsTransferRoad.step(({ sent }) => sent)],
      loadComponent: () =>
        import('./screens/result').then((screen) => screen.FpsPaymentConfirmation700Component),
    },
  ],
});
