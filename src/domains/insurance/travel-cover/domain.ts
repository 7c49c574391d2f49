/*
 * Lays out the purchase of travel cover as six routes, each with its guards and a screen behind a
 * dynamic import. After the first, each route states what `travelCoverRoad` must already hold: an
 * offer and a chosen trip, then a premium, then a payment or a source as well. The four in the
 * middle also require an order that isn't spent, so they close once it is.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { beginAnew, steps, travelCoverRoad } from './road';
import { isChosen } from './trip';

/** Customers insure a trip, or a year of trips, with a partner of the bank. */
export const travelCover = defineDomain({
  name: 'travel-cover',
  routes: [
    {
      path: steps.trip,
      data: { link: 'TRAVELCOVER' },
      canActivate: [signedOn, travelCoverRoad.step(), beginAnew],
      loadComponent: () => import('./screens/choose-trip').then((screen) => screen.ChooseTrip),
    },
    {
      path: steps.plan,
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ offer, trip, order }) => offer && isChosen(trip) && !order.isSpent),
      ],
      loadComponent: () => import('./screens/choose-plan').then((screen) => screen.ChoosePlan),
    },
    {
      path: steps.travellers,
      canActivate: [signedOn, travelCoverRoad.step(({ premium, order }) => premium && !order.isSpent)],
      loadComponent: () => import('./screens/enter-travellers').then((screen) => screen.EnterTravellers),
    },
    {
      path: steps.source,
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ premium, payment, order }) => premium && payment && !order.isSpent),
      ],
      loadComponent: () =>
        import('./screens/choose-source').then((screen) => screen.TravelCoverSourceAccountComponent),
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        travelCoverRoad.step(({ premium, source, order }) => premium && source && !order.isSpent),
      ],
      // Here the guard asks for a source and not for `payment`, which the route before this one
      // checks.
      loadComponent: () => import('./screens/review').then((screen) => screen.TravelCoverPaymentComponent),
    },
    {
      path: steps.result,
      canActivate: [signedOn, travelCoverRoad.step(({ order }) => order.isDone)],
      // Looks at `isDone` alone, unlike the earlier steps, which a spent order shuts.
      loadComponent: () => import('./screens/result').then((screen) => screen.PolicyIssued),
    },
  ],
});
