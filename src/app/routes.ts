import { inject } from '@angular/core';
import { type CanMatchFn, Router, type Routes } from '@angular/router';
import { legacyRecord } from '#base/legacy-record';
import { Blank } from './blank';
import { Unreachable } from './unreachable';

/** The router follows an address that the legacy pages have written: theirs have no slash behind the "#". */
const isLegacyAddress: CanMatchFn = () => {
  const router = inject(Router);
  const followsAddress = !router.navigated || router.currentNavigation()?.trigger !== 'imperative';
  return followsAddress && legacyRecord() !== undefined && /^#[^/]/.test(location.hash);
};

/** The app's own routes around those of the domains. The first ones need nothing from the network. */
export const routesAround = (ofDomains: Routes): Routes => [
  { path: '**', canMatch: [isLegacyAddress], component: Blank },
  { path: 'none', component: Blank },
  // The legacy pages' name for the container; `Arrivals` leads on.
  { path: 'qjvapp', component: Blank },
  { path: 'unreachable', component: Unreachable },
  {
    path: 'lumora',
    loadComponent: () => import('#lumora/shell/lumora-page').then(({ LumoraPage }) => LumoraPage),
  },
  ...ofDomains,
  { path: '**', redirectTo: '' },
];
