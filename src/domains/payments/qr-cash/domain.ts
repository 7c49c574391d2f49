import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cashRoad, steps } from './road';

/** Customers get cash from a machine whose QR code they scan, without a card. */
export const qrCash = defineDomain({
  name: 'qr-cash',
  routes: [
    {
      path: steps.amount,
      data: { link: 'LUMORA_QRCASH' },
      canActivate: [signedOn, cashRoad.step()],
      loadComponent: () => import('./screens/amount').then((screen) => screen.JetcoCWAmountEnt200Component),
    },
    {
      path: steps.result,
      canActivate: [signedOn, cashRoad.step(({ withdrawal }) => withdrawal.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.JetcoCWConfirm700Component),
    },
  ],
});
