import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { agreementRoad, begin, comesFromOthers, needs, purchaseRoad, searchRoad } from './road';

/** Investors find a share, agree to what its market asks, and buy or sell it. */
export const stockTrade = defineDomain({
  name: 'stock-trade',
  routes: [
    {
      path: 'ebrokerage/trade-now-200',
      data: { link: 'TRADENOW' },
      canActivate: [signedOn, followsInvestor, searchRoad.step(), comesFromOthers],
      loadComponent: () => import('./screens/find-stocks').then((screen) => screen.FindStocks),
    },
    {
      path: 'ebrokerage/exchange-consent',
      canActivate: [signedOn, agreementRoad.step()],
      loadComponent: () => import('./screens/agreements').then((screen) => screen.StockAgreements),
    },
    {
      path: 'ebrokerage/exchange-consent-detail',
      canActivate: [signedOn, agreementRoad.step(({ opened }) => opened)],
      loadComponent: () => import('./screens/agreement').then((screen) => screen.StockAgreement),
    },
    {
      path: 'ebrokerage/trade-now-300',
      canActivate: [signedOn, followsInvestor, purchaseRoad.step(), begin],
      loadComponent: () => import('./screens/order').then((screen) => screen.StockOrderScreen),
    },
    {
      path: 'ebrokerage/error',
      canActivate: [signedOn, purchaseRoad.step(), begin],
      loadComponent: () => import('./screens/unavailable').then((screen) => screen.StockOrderUnavailable),
    },
    {
      path: 'ebrokerage/trade-now-400',
      canActivate: [signedOn, purchaseRoad.step(), needs(({ account }) => account !== undefined)],
      loadComponent: () => import('./screens/knowledge').then((screen) => screen.StockKnowledge),
    },
    {
      path: 'ebrokerage/trade-now-450',
      canActivate: [signedOn, purchaseRoad.step(), needs(({ refusal }) => refusal !== undefined)],
      loadComponent: () => import('./screens/stopped').then((screen) => screen.StockOrderStopped),
    },
    {
      path: 'ebrokerage/trade-now-600',
      canActivate: [
        signedOn,
        purchaseRoad.step(),
        needs(({ reviewed, placing }) => reviewed !== undefined && !placing.isSpent),
      ],
      loadComponent: () => import('./screens/review').then((screen) => screen.StockReview),
    },
    {
      path: 'ebrokerage/trade-now-700',
      canActivate: [signedOn, purchaseRoad.step(), needs(({ placing }) => placing.reply !== undefined)],
      loadComponent: () => import('./screens/result').then((screen) => screen.StockOrderResult),
    },
  ],
});
