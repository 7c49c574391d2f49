/*
 * Ties two addresses to two screens and puts both behind the signedOn guard. The paths are
 * imported constants, shared with whoever links to them, and a screen's code is fetched only when
 * its route is opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { alertSettings, messages } from './public';

/** Push messages: those that have come, and which are to come. */
export const notifications = defineDomain({
  name: 'notifications',
  routes: [
    {
      path: messages,
      data: { link: 'PNINBOX' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/read-messages').then((screen) => screen.PnInboxComponent),
    },
    {
      path: alertSettings,
      data: { link: 'PNSETTINGS' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/choose-alerts').then((screen) => screen.PnSettingsComponent),
    },
  ],
});
