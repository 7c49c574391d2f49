import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';
import { increase, start } from './application';

/** Whoever leads to the form has written down for which card it is. */
const knowsCard: CanActivateFn = () =>
  inject(AppStore).getCustStore('pcliCardId') ? true : inject(Router).parseUrl(start);

/** The limit of a card or a credit line is raised for good, once the bank knows what the customer earns. */
export const creditLimit = defineDomain({
  name: 'credit-limit',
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
