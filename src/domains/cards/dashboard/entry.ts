import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';

declare module '#core/stores/global-config' {
  interface FunctionsEligible {
    /** False: the market has the dashboard with the drawer. */
    dashboard2?: boolean;
  }
}

export const cardDashboard = 'postlogin/dashboard/dashboard2_100';

/** Who has no card finds his accounts in place of a dashboard. */
export const withCards: CanActivateFn = () =>
  accountsIn(inject(AppStore).getCustomerProfile(), categories.cards).length > 0 ||
  inject(Router).parseUrl('postlogin/dashboard/accounts');

/** Lets the customer through to the drawer where that is the market's dashboard. */
export const dashboardEntryGuard: CanActivateFn = ({ queryParams }) =>
  inject(AppStore).getGlobalConfig().functionsEligible.dashboard2 === false ||
  inject(Router).createUrlTree([cardDashboard], { queryParams });
