/*
 * Declares the domain to the app: its lazily loaded provider and pages, the deep link that opens
 * the first page, and a second set of screens under lvq-pcli. LimitIncreaseEntry chooses between
 * the two by a feature rule. The screens share the state held by increase, whose step guards stand
 * on each child route, and the later ones are given the bank's status as their condition.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';
import { increase, start } from './application';

const providers = { Pcli: () => import('./provider').then((m) => m.PcliFdm) };
const pages = {
  'pcli-100': () => import('./pages').then((m) => m.accounts),
  'pcli-none': () => import('./pages').then((m) => m.none),
  'pcli-unavailable': () => import('./pages').then((m) => m.unavailable),
  'pcli-110': () => import('./pages').then((m) => m.limit),
  'pcli-200': () => import('./pages').then((m) => m.work),
  'pcli-205': () => import('./pages').then((m) => m.list),
  'pcli-650': () => import('./pages').then((m) => m.review),
  'pcli-refused': () => import('./pages').then((m) => m.refused),
  'pcli-300': () => import('./pages').then((m) => m.documents),
  'pcli-305': () => import('./pages').then((m) => m.documentType),
  'pcli-700': () => import('./pages').then((m) => m.approved),
  'pcli-800': () => import('./pages').then((m) => m.received),
  'pcli-900': () => import('./pages').then((m) => m.rejected),
};

/**
 * The types are derived from the two objects above, so a name added there becomes known to the
 * rest of the app without a second list to maintain.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Whoever leads to the form has written down for which card it is. */
const knowsCard: CanActivateFn = () =>
  inject(AppStore).getCustStore('pcliCardId') ? true : inject(Router).parseUrl(start);

/** The limit of a card or a credit line is raised for good, once the bank knows what the customer earns. */
export const creditLimit = defineDomain({
  name: 'credit-limit',
  providers,
  pages,
  links: { LUMORA_CREDITLIMIT: ['pcli-100'] },
  routes: [
    {
      path: 'lvq-pcli',
      canActivate: [signedOn],
      // The child screens are drawn in the router outlet of this frame, so its theme and its
      // handling of the back button cover them all.
      loadComponent: () => import('./frame').then((frame) => frame.Pcl),
      children: [
        {
          path: 'pcli-100',
          data: { link: 'CREDITLIMIT' },
          canActivate: [increase.step()],
          loadComponent: () => import('./screens/choose-card').then((screen) => screen.ChooseCard),
        },
        {
          path: 'pcli-200',
          data: { link: ['goPcli100', 'goPcliKESL'] },
          canActivate: [increase.step(), knowsCard],
          // LimitIncreaseEntry.open stores pcliCardId before it navigates here. Without that value
          // knowsCard returns the start address, and the router goes to the choice of card
          // instead.
          loadComponent: () => import('./screens/apply').then((screen) => screen.Apply),
        },
        {
          path: 'pcli-300',
          canActivate: [increase.step(({ status }) => status)],
          loadComponent: () => import('./screens/upload').then((screen) => screen.Upload),
        },
        {
          path: 'pcli-700',
          canActivate: [increase.step(({ status }) => status)],
          // Besides finished applications, stepAfter sends here those who typed their data
          // themselves, even while their documents are missing.
          loadComponent: () => import('./screens/confirmation').then((screen) => screen.Confirmation),
        },
        {
          path: 'pcli-900',
          canActivate: [increase.step(({ status }) => status)],
          loadComponent: () => import('./screens/rejection').then((screen) => screen.Rejection),
        },
      ],
    },
  ],
});
