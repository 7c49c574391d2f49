/*
 * Registers the one route of the card settings: signedOn guards it, and the screen's code is
 * imported when the route is first opened.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';
import { cardSettings } from './route';

/** Customers manage one of their credit cards. */
export const cardSettingsDomain = defineDomain({
  name: 'card-settings',
  routes: [
    {
      path: cardSettings,
      data: { link: 'CARDSETTINGS' },
      canActivate: [signedOn],
      loadComponent: () => import('./manage-card').then((screen) => screen.CardSettings200Component),
    },
  ],
});
