/*
 * Lays out the transfer as a row of routes, each of which needs a signed-on customer and a step of
 * transferRoad. The steps after the first look at what the earlier ones have left in the shared
 * state: a card, then a partner, then a whole order, then the bank's reply. Screens are loaded
 * only when their route is opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, orderIn, steps, transferRoad } from './road';

/** The points of a card go to the programme of an airline or a hotel. */
export const pointsTransfer = defineDomain({
  name: 'points-transfer',
  routes: [
    {
      path: steps.begin,
      data: { link: 'POINTSTRANSFER' },
      canActivate: [signedOn, transferRoad.step(), beginAnew],
      loadComponent: () => import('./screens/begin').then((screen) => screen.BeginTransfer),
    },
    {
      path: steps.choosePartner,
      canActivate: [signedOn, transferRoad.step(({ card, transfer }) => card && !transfer.isSpent)],
      // A transfer that is spent closes this step and the two after it, even though their data is
      // still there.
      loadComponent: () => import('./screens/choose-partner').then((screen) => screen.ChoosePartner),
    },
    {
      path: steps.enterDetails,
      canActivate: [signedOn, transferRoad.step(({ partner, transfer }) => partner && !transfer.isSpent)],
      loadComponent: () => import('./screens/enter-details').then((screen) => screen.EnterDetails),
    },
    {
      path: steps.review,
      canActivate: [signedOn, transferRoad.step((state) => orderIn(state) && !state.transfer.isSpent)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewTransfer),
    },
    {
      path: steps.result,
      canActivate: [signedOn, transferRoad.step(({ transfer }) => transfer.reply)],
      // Asks for the reply and not for an unspent transfer, so the result stays within reach once
      // the transfer is spent.
      loadComponent: () => import('./screens/result').then((screen) => screen.TransferResult),
    },
  ],
});
