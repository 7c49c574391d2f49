import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';

const hasCards = () => accountsIn(inject(AppStore).getCustomerProfile(), categories.cards).length > 0;

/** Who has no card finds his accounts in place of the dashboard. */
export const withCards: CanActivateFn = () =>
  hasCards() || inject(Router).parseUrl('postlogin/dashboard/accounts');

/** Home is the dashboard that the market has. */
export const dashboardEntryGuard: CanActivateFn = () =>
  inject(Router).parseUrl('postlogin/dashboard/dashboard2_100');
