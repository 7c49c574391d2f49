/*
 * Lays out the routes of a fund purchase and what each one demands before it opens. All need a
 * signed-on customer; the later ones also ask the order's shared state whether a fund is there,
 * whether it is reviewed or whether the purchase is done. Several addresses share one screen and
 * its guards.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { followsInvestor } from '../shared/chosen-investor';
import { fundPurchaseRoad, hasFund, isReviewed, steps, takeSelectedFund } from './road';

/**
 * One definition for both addresses of the amounts, so their guards can't drift apart.
 */
const amounts = {
  canActivate: [signedOn, fundPurchaseRoad.step(hasFund)],
  // Imported only when the route opens, as are the other screens, which keeps them out of the code
  // loaded at the start.
  loadComponent: () => import('./screens/amounts').then((screen) => screen.FundAmounts),
};
const concentration = {
  canActivate: [signedOn, fundPurchaseRoad.step(isReviewed)],
  loadComponent: () => import('./screens/concentration').then((screen) => screen.FundConcentration),
};
/**
 * Spread last into its routes, so a "data" added here would replace the isKrq of one of them.
 */
const result = {
  canActivate: [signedOn, fundPurchaseRoad.step(({ purchase }) => purchase.isDone)],
  loadComponent: () => import('./screens/result').then((screen) => screen.FundOrderResult),
};

/** Investors buy funds, at once, month by month or both. */
export const fundBuy = defineDomain({
  name: 'fund-buy',
  routes: [
    {
      path: steps.relationship,
      data: { link: 'MUTUALFUND' },
      // A link with another fund may come while the page shows.
      runGuardsAndResolvers: 'paramsOrQueryParamsChange',
      canActivate: [signedOn, followsInvestor, fundPurchaseRoad.step(), takeSelectedFund],
      // The guards above run again when a parameter changes, and takeSelectedFund is among them.
      loadComponent: () =>
        import('./screens/choose-relationship').then((screen) => screen.ChooseFundRelationship),
    },
    { path: steps.amounts, ...amounts },
    { path: steps.amountsKrq, ...amounts },
    { path: steps.concentration, ...concentration },
    { path: steps.concentrationSummary, ...concentration },
    {
      path: steps.review,
      canActivate: [signedOn, fundPurchaseRoad.step(isReviewed)],
      loadComponent: () => import('./screens/review').then((screen) => screen.ReviewFundOrder),
    },
    {
      path: steps.lowFunds,
      canActivate: [signedOn, fundPurchaseRoad.step(isReviewed)],
      loadComponent: () => import('./screens/low-funds').then((screen) => screen.FundLowFunds),
    },
    { path: steps.result, ...result },
    { path: 'mutual-fund/mac-trade-700', ...result },
    { path: steps.resultKrq, data: { isKrq: true }, ...result },
  ],
});
