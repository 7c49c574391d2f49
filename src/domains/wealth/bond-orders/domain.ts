/*
 * Binds each address of selling a bond and of following up an order to its guards and to a screen
 * that is imported on demand. Every route lists signedOn first. The sale steps then go by the
 * state of bondSaleRoad, the order steps by that of bondOrdersRoad, so a later step opens only
 * once an earlier one has left there what it needs.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { calculationRoad } from '../bond-detail/public';
import { followsInvestor } from '../shared/chosen-investor';
import { isChanging, showsOrder } from '../shared/placed-order';
import {
  beginOrders,
  beginSale,
  bondOrdersRoad,
  bondSaleRoad,
  isReviewed,
  isSaleReviewed,
  steps,
} from './road';

/**
 * Spread into both review routes, so purchases and sales get the same guards and screen;
 * reviewStepOf picks the address by side. Without a reviewed change, isReviewed redirects to
 * steps.change.
 */
const reviewChange = {
  canActivate: [signedOn, bondOrdersRoad.step(isChanging), isReviewed],
  loadComponent: () => import('./screens/review-change').then((screen) => screen.BondModifyReviewScreen),
};

/** Investors sell bonds, and look up, change and cancel what they have ordered. */
export const bondOrders = defineDomain({
  name: 'bond-orders',
  routes: [
    {
      path: steps.sell,
      data: { link: 'EBONDS-INPUT-SELL' },
      canActivate: [signedOn, followsInvestor, bondSaleRoad.step(), beginSale],
      // beginSale turns nobody away: it returns true and at most ends the sale on the road, when
      // that is spent or a new navigation names another bond or account.
      loadComponent: () => import('./screens/sell').then((screen) => screen.BondSellInputScreen),
    },
    {
      path: steps.reviewSale,
      canActivate: [signedOn, bondSaleRoad.step(), isSaleReviewed],
      loadComponent: () => import('./screens/review-sale').then((screen) => screen.BondSellReviewScreen),
    },
    {
      path: steps.saleResult,
      canActivate: [signedOn, bondSaleRoad.step(({ submission }) => submission.isDone)],
      loadComponent: () => import('./screens/sale-result').then((screen) => screen.BondSaleResult),
    },
    {
      path: steps.orders,
      data: { link: 'EBONDS' },
      canActivate: [signedOn, followsInvestor, bondOrdersRoad.step(), beginOrders],
      loadComponent: () => import('./screens/orders').then((screen) => screen.BondOrderStatusScreen),
    },
    {
      path: steps.order,
      canActivate: [signedOn, bondOrdersRoad.step(showsOrder)],
      loadComponent: () => import('./screens/order').then((screen) => screen.BondOrderDetailScreen),
    },
    {
      path: steps.change,
      canActivate: [signedOn, bondOrdersRoad.step(isChanging), calculationRoad.step()],
      loadComponent: () => import('./screens/change').then((screen) => screen.BondModifyInputScreen),
    },
    { path: steps.reviewBuy, ...reviewChange },
    { path: steps.reviewSell, ...reviewChange },
    {
      path: steps.changeResult,
      canActivate: [signedOn, bondOrdersRoad.step(({ change }) => change?.submission.isDone)],
      // The optional chain matters for a visit without a change: the condition is then undefined
      // instead of throwing.
      loadComponent: () => import('./screens/change-result').then((screen) => screen.BondChangeResult),
    },
  ],
});
