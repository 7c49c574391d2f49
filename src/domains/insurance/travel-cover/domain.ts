import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, travelCoverRoad } from './road';
import { isChosen } from './trip';

/** Customers insure a trip, or a year of trips, with a partner of the bank. */
export const travelCover = defineDomain({
  name: 'travel-cover',
  routes: [
    {
      path: 'direct-asia/da-200',
      data: { link: 'TRAVELCOVER' },
      canActivate: [signedOn, travelCoverRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-trip').then((screen) => screen.ChooseTrip),
    },
    {
      path: 'direct-asia/da-210',
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ offer, trip, order }) => offer && isChosen(trip) && !order.isSpent),
      ],
      loadComponent: () => import('./screens/choose-plan').then((screen) => screen.ChoosePlan),
    },
    {
      path: 'direct-asia/da-220',
      canActivate: [signedOn, travelCoverRoad.step(({ premium, order }) => premium && !order.isSpent)],
      loadComponent: () => import('./screens/enter-travellers').then((screen) => screen.EnterTravellers),
    },
    {
      path: 'direct-asia/da-250',
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ premium, payment, order }) => premium && payment && !order.isSpent),
      ],
      loadComponent: () =>
        import('./screens/choose-source').then((screen) => screen.TravelCoverSourceAccountComponent),
    },
    {
      path: 'direct-asia/da-600',
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ premium, source, order }) => premium && source && !order.isSpent),
      ],
      loadComponent: () => import('./screens/review').then((screen) => screen.TravelCoverPaymentComponent),
    },
    {
      path: 'direct-asia/da-900',
      canActivate: [signedOn, travelCoverRoad.step(({ order }) => order.outcome?.kind === 'done')],
      loadComponent: () => import('./screens/result').then((screen) => screen.PolicyIssued),
    },
  ],
});
