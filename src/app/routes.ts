import { inject } from '@angular/core';
import { type CanActivateFn, type CanMatchFn, Router, type Routes } from '@angular/router';
import { session } from '#base/session';
import { LumoraPages } from '#core/app/lumora-pages';
import { signedOn } from '#core/sign-on/signed-on';
import { Blank } from './blank';
import { followsLegacyAddress } from './shared-hash';
import { Unreachable } from './unreachable';

const isLegacyAddress: CanMatchFn = () => followsLegacyAddress(inject(Router));

/** Some design-system pages are for visitors, who come there along a link. An address alone is for customers. */
const signedOnOrLed: CanActivateFn = (route, state) =>
  (session.state !== 'customer' && inject(LumoraPages).hasLedHere) || signedOn(route, state);

/** The app's own routes around those of the domains. The first ones need nothing from the network. */
export const routesAround = (ofDomains: Routes): Routes => [
  { path: '**', canMatch: [isLegacyAddress], component: Blank },
  { path: 'none', component: Blank },
  // The legacy pages' name for the container; `Arrivals` leads on.
  { path: 'qjvapp', component: Blank },
  { path: 'unreachable', component: Unreachable },
  {
    path: 'lumora',
    canActivate: [signedOnOrLed],
    loadComponent: () => import('#lumora/shell/lumora-page').then(({ LumoraPage }) => LumoraPage),
  },
  ...ofDomains,
  { path: '**', redirectTo: '' },
];
