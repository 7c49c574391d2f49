/*
 * Maps the steps of buying a bond, and of opening an account for it, to screens that load on
 * demand. The guards read the state that the steps share on bondPurchaseRoad: a screen opens only
 * when the earlier steps have left there what it builds on.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { begin, bondPurchaseRoad, namesBond, needs, steps } from './road';

/** Investors buy bonds, and open the account that holds them. */
export const bondBuy = defineDomain({
  name: 'bond-buy',
  routes: [
    {
      path: steps.order,
      canActivate: [signedOn, namesBond, bondPurchaseRoad.step(), begin],
      loadComponent: () => import('./screens/order').then((screen) => screen.BondBuyInputScreen),
    },
    {
      path: steps.openAccount,
      canActivate: [
        signedOn,
        bondPurchaseRoad.step(),
        begin,
        needs(({ bond, securityCode }) => !securityCode || bond !== undefined),
      ],
      // With no securityCode the guard passes, so an account can be opened without a bond in mind.
      // With one, the bond's record must be in the state already.
      loadComponent: () => import('./screens/open-account').then((screen) => screen.BondAccountOpeningScreen),
    },
    {
      path: steps.accountResult,
      canActivate: [
        signedOn,
        bondPurchaseRoad.step(),
        needs(({ opening, isAccountNew }) => isAccountNew || opening.isDone, steps.openAccount),
      ],
      loadComponent: () =>
        import('./screens/account-result').then((screen) => screen.BondAccountOpeningResultScreen),
    },
    {
      path: steps.review,
      canActivate: [
        signedOn,
        bondPurchaseRoad.step(),
        needs(({ reviewed, purchase }) => reviewed !== undefined && !purchase.isSpent),
      ],
      // Having a reviewed order isn't enough: once purchase.isSpent is true, this step no longer
      // opens.
      loadComponent: () => import('./screens/review').then((screen) => screen.BondBuyReviewScreen),
    },
    {
      path: steps.result,
      canActivate: [signedOn, bondPurchaseRoad.step(), needs(({ purchase }) => purchase.isDone)],
      loadComponent: () => import('./screens/result').then((screen) => screen.BondOrderResult),
    },
  ],
});
