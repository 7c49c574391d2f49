import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cashRoad } from './road';

/** Customers get cash from a machine whose QR code they scan, without a card. */
export const qrCash = defineDomain({
  name: 'qr-cash',
  routes: [
    {
      path: 'qrcash/amountent-200',
      data: { link: 'LUMORA_QRCASH' },
      canActivate: [signedOn, cashRoad.step()],
      loadComponent: () => import('./screens/amount').then((screen) => screen.JetcoCWAmountEnt200Component),
    },
    {
      path: 'qrcash/confirm-700',
      canActivate: [signedOn, cashRoad.step(({ withdrawal }) => withdrawal.outcome?.kind === 'done')],
      loadComponent: () => import('./screens/result').then((screen) => screen.JetcoCWConfirm700Component),
    },
  ],
});
