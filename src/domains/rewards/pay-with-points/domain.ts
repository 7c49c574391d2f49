/*
 * Brings paying with points into the app in two forms: pages that are opened by name, with
 * TRAVELWITHPOINT leading to the first of them, and screens that have routes of their own. Every
 * route asks for a signed-on customer, and the result's route also asks for a payment to show.
 * Pages, provider and screens are all imported on demand, so defining the domain loads none of
 * them.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import type { Loaded } from '#core/domains/names';
import { AppStore } from '#core/stores/app-store';
import { payWithPoints } from './routes';

const providers = { PayWithPoints: () => import('./provider').then((m) => m.PayWithPointsFdm) };
/**
 * All the entries import the same module, so the first page to be opened brings the code of the
 * others along.
 */
const pages = {
  'lvq-pg-travelpoints-000': () => import('./pages').then((m) => m.purchases),
  'lvq-pg-travelpoints-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-travelpoints-limit': () => import('./pages').then((m) => m.limit),
  'lvq-pg-travelpoints-amount': () => import('./pages').then((m) => m.amount),
  'lvq-pg-travelpoints-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-travelpoints-paid': () => import('./pages').then((m) => m.paid),
  'lvq-pg-travelpoints-partly': () => import('./pages').then((m) => m.partly),
  'lvq-pg-travelpoints-not-paid': () => import('./pages').then((m) => m.notPaid),
  'lvq-pg-travelpoints-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-travelpoints-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-pointsoffer-000': () => import('./pages').then((m) => m.offer),
};

/**
 * Types only, with no effect at run time: a key renamed above is renamed in the shared names as
 * well.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * Used by two routes, so that the same screen opens whether the customer follows the link or comes
 * from a choice of cards.
 */
const choosePurchases = () => import('./screens/choose-purchases').then((screen) => screen.ChoosePurchases);

/** After a reload nobody knows any more what was paid. */
const hasPaid: CanActivateFn = () =>
  Boolean(inject(AppStore).getCustStore('paidWithPoints')) ||
  inject(Router).parseUrl(payWithPoints.choosePurchases);

/** Pays purchases of a credit card with what the card has earned. */
export const payWithPointsDomain = defineDomain({
  name: 'pay-with-points',
  providers,
  pages,
  links: { TRAVELWITHPOINT: ['lvq-pg-travelpoints-000'] },
  routes: [
    {
      path: 'pay-with-points/pay-with-points-200',
      data: { link: 'PAYWITHPOINT' },
      canActivate: [signedOn],
      loadComponent: choosePurchases,
    },
    // For who comes from a choice of cards.
    {
      path: 'pay-with-points/pay-with-points-200-carddrawer',
      canActivate: [signedOn],
      loadComponent: choosePurchases,
    },
    {
      path: 'pay-with-points/pay-with-points-300',
      data: { link: 'RECURRINGPOINTS' },
      canActivate: [signedOn],
      // Needs no earlier payment, so being signed on is enough here.
      loadComponent: () => import('./screens/recurring').then((screen) => screen.RecurringPoints),
    },
    {
      path: 'pay-with-points/pay-with-points-700',
      canActivate: [signedOn, hasPaid],
      // The confirm sheet writes the entry that hasPaid looks for just before it reports 'paid'.
      // Without it the guard returns a parsed address instead of false, so the router leads the
      // customer to the choice of purchases and does not merely refuse.
      loadComponent: () => import('./screens/result').then((screen) => screen.PaidWithPoints),
    },
  ],
});
