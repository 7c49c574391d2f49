/*
 * Sets up the addresses for debit rewards: a frame that needs a signed-on customer, with three
 * screens inside it. The card list is the way in, since it stores the card that the other two
 * depend on.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { debitRewardsRoad, steps } from './road';

/**
 * Holds once the card list has put a card into the road's state. `AddBonus` reads that card
 * without checking it, so its route can't do without this guard.
 */
const needsCard = debitRewardsRoad.step(({ card }) => card);

/** Points for paying with a debit card, and more of them in the programmes that the customer chooses. */
export const debitRewards = defineDomain({
  name: 'debit-rewards',
  routes: [
    {
      path: steps.cards,
      canActivate: [signedOn, debitRewardsRoad.step()],
      loadComponent: () => import('./screens/frame').then((screen) => screen.DebitRewards),
      children: [
        {
          path: '',
          data: { link: 'DEBITREWARDS' },
          loadComponent: () => import('./screens/cards').then((screen) => screen.DebitRewardsCards),
        },
        {
          path: 'add-bonus',
          canActivate: [needsCard],
          loadComponent: () => import('./screens/add-bonus').then((screen) => screen.AddBonus),
        },
        {
          path: 'points-history',
          canActivate: [needsCard],
          loadComponent: () => import('./screens/points-history').then((screen) => screen.PointsHistory),
        },
      ],
    },
  ],
});
