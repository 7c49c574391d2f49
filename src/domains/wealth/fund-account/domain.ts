import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { CommonService } from '#core/market/common-service';
import { signedOn } from '#core/sign-on/signed-on';
import { amountsStep, fundPurchaseRoad, hasFund } from '../fund-buy/public';
import { missingAccounts } from '../shared/fund-accounts';

/** The way back from the order's next steps passes an account that has been opened by then. */
const lacksAccount: CanActivateFn = () =>
  missingAccounts(fundPurchaseRoad.state)
    ? true
    : inject(Router).parseUrl(amountsStep(inject(CommonService)));

/** Who buys a fund and has no account for it opens one on the way. */
export const fundAccount = defineDomain({
  name: 'fund-account',
  routes: [
    {
      path: 'mutual-fund/emf-account-opening-200',
      canActivate: [signedOn, fundPurchaseRoad.step(hasFund), lacksAccount],
      loadComponent: () =>
        import('./screens/open-for-purchase').then((screen) => screen.OpenAccountForPurchase),
    },
    {
      path: 'mutual-fund/mac-err-page',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/no-account').then((screen) => screen.NoAccount),
    },
  ],
});
