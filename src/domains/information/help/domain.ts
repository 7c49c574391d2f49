/*
 * Describes the help area to the app: its providers, design-system pages, the links that open
 * them, and its routes. Their code sits behind dynamic imports and is fetched when a loader is
 * called. The two maps also feed the shared type registry, and the guards settle who may enter
 * before a route shows its screen.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { CommonService } from '#core/market/common-service';
import { LoginService } from '#core/sign-on/login-service';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * The keys are the names by which the pages ask for a provider: `provider('HelpContact')` there
 * stands for `HelpContactFdm` here.
 */
const providers = {
  Help: () => import('./questions-provider').then((m) => m.HelpFdm),
  HelpAndSupport: () => import('./provider').then((m) => m.HelpandsupportFdm),
  HelpContact: () => import('./contact-provider').then((m) => m.HelpContactFdm),
};
const pages = {
  'lvq-pg-help-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-help-options': () => import('./pages').then((m) => m.options),
  'lvq-pg-help-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-help-rate': () => import('./pages').then((m) => m.rate),
  'lvq-pg-help-group': () => import('./pages').then((m) => m.group),
  'lvq-pg-help-subgroup': () => import('./pages').then((m) => m.subGroup),
  'lvq-pg-ukhelp-menu': () => import('./uk-pages').then((m) => m.menu),
  'lvq-pg-ukhelp-numbers': () => import('./uk-pages').then((m) => m.numbers),
};

declare module '#core/domains/names' {
  // Merging the maps' types into the registry makes a newly added provider or page known to the
  // type checker without a second list.
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Lets everybody in, and finds out first whether this is a customer: after a reload only the bank knows. */
const anyone: CanActivateFn = () => {
  const login = inject(LoginService);
  if (login.isLoggedIn) return true;
  // Every outcome ends as `true`, a failed resume by way of `false`. Without `catchError` the
  // failure would break off the navigation and keep visitors out.
  return login.resume().pipe(
    catchError(() => of(false)),
    map(() => true),
  );
};

/** Without a phone there is no chat, but there are other ways to the bank. */
const onPhone: CanActivateFn = () =>
  !inject(CommonService).appSource.endsWith('_BROWSER') ||
  inject(Router).createUrlTree(['/help/get-in-touch-100']);

/**
 * Both legal routes share this loader and one screen; only `data.page` tells them apart.
 */
const loadLegalText = () => import('./screens/legal-text').then((screen) => screen.LegalText);

/** Help and support. Visitors find answers on its screens, too; only customers can chat and have quick actions. */
export const help = defineDomain({
  name: 'help',
  providers,
  pages,
  links: { LUMORA_HELP: ['lvq-pg-help-landing'], LUMORA_UKHELP: ['lvq-pg-ukhelp-menu'] },
  routes: [
    {
      path: 'help',
      data: { link: 'HELP' },
      canActivate: [anyone],
      loadComponent: () => import('./screens/help-support-menu').then((screen) => screen.HelpSupportMenu),
    },
    {
      path: 'help/search-faq-200',
      data: { link: 'FAQ' },
      // With no guard, the search opens without waiting for a resumed session.
      loadComponent: () => import('./screens/search-faq').then((screen) => screen.SearchFAQ),
    },
    {
      path: 'help/get-in-touch-100',
      data: { link: 'GETINTOUCH' },
      canActivate: [anyone],
      loadComponent: () => import('./screens/get-in-touch').then((screen) => screen.GetInTouch),
    },
    { path: 'help/privacy-policy-100', data: { page: 'PrivacyPolicy100' }, loadComponent: loadLegalText },
    { path: 'help/eula-100', data: { page: 'ZorvEULA100' }, loadComponent: loadLegalText },
    {
      path: 'help/chat-with-us-tnc-100',
      data: { link: ['CHATTERMS', 'MASSCHAT_DISCLAIMER'] },
      canActivate: [signedOn, onPhone],
      // Angular ranks guards by their order, so a refusal or redirect from `signedOn` wins over
      // the redirect of `onPhone`.
      loadComponent: () => import('./screens/chat-terms').then((screen) => screen.ChatTerms),
    },
  ],
});
