/*
 * Maps each step of trading shares to a screen that is loaded only when its route is entered.
 * Every route asks for sign-on, and a road for the search, the agreements or the purchase carries
 * the state from page to page. The purchase pages share one road, and their `needs` conditions
 * look for what an earlier step must have left there. Angular starts a route's guards together; if
 * several refuse, the first in the list decides.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { agreementRoad, begin, comesFromOthers, needs, purchaseRoad, searchRoad, steps } from './road';

/** Investors find a share, agree to what its market asks, and buy or sell it. */
export const stockTrade = defineDomain({
  name: 'stock-trade',
  routes: [
    {
      path: steps.find,
      data: { link: 'TRADENOW' },
      canActivate: [signedOn, followsInvestor, searchRoad.step(), comesFromOthers],
      loadComponent: () => import('./screens/find-stocks').then((screen) => screen.FindStocks),
    },
    {
      path: steps.agreements,
      canActivate: [signedOn, agreementRoad.step()],
      loadComponent: () => import('./screens/agreements').then((screen) => screen.StockAgreements),
    },
    {
      path: steps.agreement,
      canActivate: [signedOn, agreementRoad.step(({ opened }) => opened)],
      // Depends on `opened` in the agreements' road, so the list has to set it before leading
      // here.
      loadComponent: () => import('./screens/agreement').then((screen) => screen.StockAgreement),
    },
    {
      path: steps.order,
      canActivate: [signedOn, followsInvestor, purchaseRoad.step(), begin],
      loadComponent: () => import('./screens/order').then((screen) => screen.StockOrderScreen),
    },
    {
      path: steps.unavailable,
      canActivate: [signedOn, purchaseRoad.step(), begin],
      loadComponent: () => import('./screens/unavailable').then((screen) => screen.StockOrderUnavailable),
    },
    {
      path: steps.knowledge,
      canActivate: [signedOn, purchaseRoad.step(), needs(({ account }) => account !== undefined)],
      // Needs an account in the state, so it can't be the first page of a purchase.
      loadComponent: () => import('./screens/knowledge').then((screen) => screen.StockKnowledge),
    },
    {
      path: steps.stopped,
      canActivate: [signedOn, purchaseRoad.step(), needs(({ refusal }) => refusal !== undefined)],
      loadComponent: () => import('./screens/stopped').then((screen) => screen.StockOrderStopped),
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        purchaseRoad.step(),
        needs(({ reviewed, placing }) => reviewed !== undefined && !placing.isSpent),
      ],
      // A review alone isn't enough: once its placing is spent, the way back doesn't lead here
      // again.
      loadComponent: () => import('./screens/review').then((screen) => screen.StockReview),
    },
    {
      path: steps.result,
      canActivate: [signedOn, purchaseRoad.step(), needs(({ placing }) => placing.isDone)],
      // Opens only when the placing is done, as the result has nothing to tell before.
      loadComponent: () => import('./screens/result').then((screen) => screen.StockOrderResult),
    },
  ],
});
