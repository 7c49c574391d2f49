import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { session } from '#base/session';
import { unlessPhoneHasDashboard } from '#core/app/phone-dashboard';
import { LumoraPages } from '#core/app/lumora-pages';
import { defineDomain } from '#core/domains/domain';
import { CommonService } from '#core/market/common-service';
import { home } from '#core/routing/home';
import { LoginService } from '#core/sign-on/login-service';
import { signedOn } from '#core/sign-on/signed-on';
import { AppStore } from '#core/stores/app-store';
import { recoveryRoad } from './recovery-road';
import { SignOn } from './screens/sign-on';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers sign on in design-system pages, which also ask for a code. */
    isLumoraSignOnEnabled: boolean;
  }
}

/** Screens that make sense in their flow only lead to where it starts. */
const only =
  (isInOrder: () => boolean, start = 'main'): CanActivateFn =>
  () =>
    isInOrder() || inject(Router).parseUrl(start);

const unlessInLumora: CanActivateFn = () => {
  if (inject(CommonService).getFeatureRuleByKey('isLumoraSignOnEnabled') !== true) return true;
  inject(LumoraPages).preloginLumora('LUMORA_SIGNON');
  return false;
};

/** The way into the app and out of it. */
export const signOn = defineDomain({
  name: 'sign-on',
  routes: [
    {
      path: 'main',
      data: { link: 'SIGNON' },
      // Nobody signs on into the session of a customer, at whichever side he has come in.
      canActivate: [only(() => session.state !== 'customer', home), unlessInLumora],
      component: SignOn,
    },
    {
      path: 'auth/SignonTNC_100',
      canActivate: [
        only(() => !inject(LoginService).isLoggedIn && Boolean(inject(AppStore).getCustStore('TNCtransid'))),
      ],
      loadComponent: () => import('./screens/terms').then((screen) => screen.SignOnTerms),
    },
    {
      path: 'auth/ForgetUidPwd_100',
      canActivate: [recoveryRoad.step()],
      loadComponent: () => import('./screens/card-details').then((screen) => screen.CardDetails),
    },
    {
      path: 'auth/ForgetUidPwd_200',
      canActivate: [recoveryRoad.step(({ userId }) => userId)],
      loadComponent: () => import('./screens/new-password').then((screen) => screen.NewPassword),
    },
    {
      path: 'postlogin/dashboard/accounts',
      canActivate: [signedOn, unlessPhoneHasDashboard],
      loadComponent: () => import('./screens/landing').then((screen) => screen.Landing),
    },
    {
      path: 'postlogin/dashboard_101_error',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/no-card-data').then((screen) => screen.NoCardData),
    },
  ],
});
