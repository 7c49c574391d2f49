/*
 * Opens the landing of payments and the screen to manage them, both to signed-on customers only.
 * Managing also needs a mark in the customer's store that is exactly true. Without it the guard
 * answers with the address of the landing, and the router goes there instead.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';

/** The landing asks for the proof. */
const proved: CanActivateFn = () =>
  inject(AppStore).getCustStore('mayManagePayments') === true || inject(Router).parseUrl('pnt/Payment_101');

/** Leads customers to all ways to pay. */
export const payMenu = defineDomain({
  name: 'pay-menu',
  routes: [
    {
      path: 'pnt/Payment_101',
      data: { link: 'PAYMENTS' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/landing').then((screen) => screen.Payment101Component),
    },
    {
      path: 'pnt/Payment_110',
      canActivate: [signedOn, proved],
      loadComponent: () => import('./screens/manage-payments').then((screen) => screen.Payment110),
    },
  ],
});
