import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';
import { increase, start } from './application';

const providers = { Pcli: () => import('./provider').then((m) => m.PcliFdm) };
const pages = {
  'lvq-pg-pcli-100': () => import('./pages').then((m) => m.accounts),
  'lvq-pg-pcli-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-pcli-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-pcli-110': () => import('./pages').then((m) => m.limit),
  'lvq-pg-pcli-200': () => import('./pages').then((m) => m.work),
  'lvq-pg-pcli-205': () => import('./pages').then((m) => m.list),
  'lvq-pg-pcli-650': () => import('./pages').then((m) => m.review),
  'lvq-pg-pcli-refused': () => import('./pages').then((m) => m.refused),
  'lvq-pg-pcli-300': () => import('./pages').then((m) => m.documents),
  'lvq-pg-pcli-305': () => import('./pages').then((m) => m.documentType),
  'lvq-pg-pcli-700': () => import('./pages').then((m) => m.approved),
  'lvq-pg-pcli-800': () => import('./pages').then((m) => m.received),
  'lvq-pg-pcli-900': () => import('./pages').then((m) => m.rejected),
};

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
  links: { LUMORA_CREDITLIMIT: ['lvq-pg-pcli-100'] },
  routes: [
    {
      path: 'lvq-pcli',
      canActivate: [signedOn],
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
