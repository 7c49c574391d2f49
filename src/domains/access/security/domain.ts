import { inject } from '@angular/core';
import { RedirectCommand, type ResolveFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { defineDomain } from '#core/domains/domain';
import { PushNotificationService } from '#core/push/push-notification-service';
import { signedOn } from '#core/sign-on/signed-on';
import { alertSettings } from '#domains/servicing/notifications/public';

/** Who comes for messages from elsewhere, and gets them already, goes on to choose them. */
const inviteOrLeadOn: ResolveFn<boolean> = ({ queryParamMap }) => {
  if (queryParamMap.get('screenName') !== 'settings_PN') return true;
  const push = inject(PushNotificationService);
  const toAlerts = new RedirectCommand(inject(Router).parseUrl(alertSettings));
  return push.getStatus().pipe(
    map((reply) => push.analyzeResponse(reply) !== 'PN_ENABLED' || toAlerts),
    catchError(() => of(true)),
  );
};

/** How the customer signs on, and the set-up of what makes the app safer. */
export const security = defineDomain({
  name: 'security',
  routes: [
    {
      path: 'postlogin/menu/settings100',
      data: { link: 'SETTINGS' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/settings').then((screen) => screen.Settings),
    },
    {
      path: 'auth/TouchIDSettings',
      data: { link: 'SIGNONSETTINGS' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/sign-on-settings').then((screen) => screen.SignOnSettings),
    },
    {
      path: 'auth/EnhancedTouchID',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/enhanced-touch-id').then((screen) => screen.EnhancedTouchID),
    },
    {
      path: 'auth/FeatureList',
      data: { link: 'SECURITYFEATURES' },
      canActivate: [signedOn],
      loadComponent: () => import('./screens/feature-list').then((screen) => screen.FeatureList),
    },
    {
      path: 'auth/SetupTouchID',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/setup-touch-id').then((screen) => screen.SetupTouchID),
    },
    {
      path: 'auth/PNSettings_050',
      data: { link: 'PUSHSETTINGS' },
      canActivate: [signedOn],
      resolve: { isInvited: inviteOrLeadOn },
      loadComponent: () => import('./screens/pn-settings-050').then((screen) => screen.PNSettings050),
    },
    {
      path: 'auth/SFPConfirmation',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/sfp-confirmation').then((screen) => screen.SFPConfirmation),
    },
  ],
});
