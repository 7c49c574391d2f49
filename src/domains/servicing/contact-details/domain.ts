/*
 * Registers the contact details with the app: lazily loaded screens, pages and a provider, and the
 * guards in front of each route. The entry route either shows the older screen or hands the
 * customer over to the Lumora page, depending on a market rule. The guards of the later routes
 * read the state kept by contactRoad, so an edit screen opens only for a proven customer with a
 * draft whose update is not spent, and a result screen only once a request is done.
 */
import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { LumoraPages } from '#core/app/lumora-pages';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { CommonService } from '#core/market/common-service';
import { signedOn } from '#core/sign-on/signed-on';
import { contactDetailsPage } from './public';
import { beginAnew, contactRoad, steps } from './road';

const providers = { DemoUpdate: () => import('./pages/provider').then((m) => m.DemoUpdateFdm) };
const pages = {
  'lvq-pg-contactdetails-profile': () => import('./pages/pages').then((m) => m.profile),
  'lvq-pg-contactdetails-unavailable': () => import('./pages/pages').then((m) => m.unavailable),
  'lvq-pg-contactdetails-not-confirmed': () => import('./pages/pages').then((m) => m.notConfirmed),
  'lvq-pg-contactdetails-edit': () => import('./pages/pages').then((m) => m.changes),
  'lvq-pg-contactdetails-part': () => import('./pages/pages').then((m) => m.part),
  'lvq-pg-contactdetails-picker': () => import('./pages/pages').then((m) => m.picker),
  'lvq-pg-contactdetails-help': () => import('./pages/pages').then((m) => m.help),
  'lvq-pg-contactdetails-email': () => import('./pages/pages').then((m) => m.email),
  'lvq-pg-contactdetails-leave': () => import('./pages/pages').then((m) => m.leaveNow),
  'lvq-pg-contactdetails-review': () => import('./pages/pages').then((m) => m.review),
  'lvq-pg-contactdetails-refused': () => import('./pages/pages').then((m) => m.refused),
  'lvq-pg-contactdetails-updated': () => import('./pages/pages').then((m) => m.updated),
  'lvq-pg-contactdetails-partly-updated': () => import('./pages/pages').then((m) => m.partlyUpdated),
  'lvq-pg-contactdetails-not-updated': () => import('./pages/pages').then((m) => m.notUpdated),
};

/**
 * Merges the keys of both maps into the shared interfaces, so their types follow the maps; a page
 * added or renamed above needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Whichever screen, page or menu leads here, the market says in which generation the customer finds his details. */
const unlessInLumora: CanActivateFn = () => {
  const common = inject(CommonService);
  // Only an explicit true leads to Lumora; a rule that is absent or has another value keeps the
  // customer on this route.
  if (common.getFeatureRuleByKey('isLumoraDemoUpdateEnabled') !== true) return true;
  // Has to match the key under links below, which ties it to the profile page.
  const link = 'LUMORA_CONTACTDETAILS';
  const lumora = inject(LumoraPages);
  if (common.isLumoraFlow) lumora.leadOn(link);
  else lumora.navigateWithDeeplink(link);
  // Cancels the navigation to the older screen, as the customer has just been sent elsewhere.
  return false;
};

/** Nobody comes here without having proved who he is. */
const isEditing = contactRoad.step(({ isProven, draft, update }) => isProven && draft && !update.isSpent);

/** Customers see, confirm and change their phone numbers, e-mail and addresses. */
export const contactDetailsUpdate = defineDomain({
  name: 'contact-details',
  providers,
  pages,
  links: { LUMORA_CONTACTDETAILS: ['lvq-pg-contactdetails-profile'] },
  routes: [
    {
      path: contactDetailsPage,
      data: { link: 'CONTACTDETAILS' },
      canActivate: [signedOn, unlessInLumora, contactRoad.step(), beginAnew],
      loadComponent: () => import('./profile/view-details').then((screen) => screen.DemoUpdate100Component),
    },
    {
      path: steps.edit,
      canActivate: [signedOn, isEditing],
      loadComponent: () => import('./edit/edit-details').then((screen) => screen.DemoUpdate200Component),
    },
    {
      path: steps.editWithCodes,
      canActivate: [signedOn, isEditing],
      loadComponent: () => import('./edit/edit-with-codes').then((screen) => screen.DemoUpdate201Component),
    },
    {
      path: steps.updated,
      canActivate: [
        signedOn,
        contactRoad.step(({ update, confirmation }) => [update, confirmation].some(({ isDone }) => isDone)),
      ],
      // One finished request is enough: a customer who only confirmed his details has no finished
      // update but still belongs here.
      loadComponent: () => import('./results/updated').then((screen) => screen.DemoUpdate700Component),
    },
    {
      path: steps.notUpdated,
      canActivate: [signedOn, contactRoad.step(({ update }) => update.isDone)],
      // A confirmation alone does not open this screen; its guard looks at the update only.
      loadComponent: () => import('./results/not-updated').then((screen) => screen.DemoUpdate900Component),
    },
  ],
});
