/*
 * Defines the approvals domain: its provider, its design-system pages, the link to them and the
 * routes of the corner. The parent route asks signedOn and the visit before a child can open. The
 * children then build on the orders and the decision kept in that visit: review takes a pending
 * order, history one that is no longer pending, and result a decision that is done. The list may
 * instead hand over to Lumora.
 */
import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { LumoraPages } from '#core/app/lumora-pages';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { CommonService } from '#core/market/common-service';
import { signedOn } from '#core/sign-on/signed-on';
import { cornerVisit, onlyFor } from './corner';
import { isPending } from './items';
import { approvalCorner } from './public';

/**
 * Merges the rule's key into the interface of the rule service, for the type checker alone; it
 * sets no value.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** The corner opens in design-system pages. */
    isLumoraApprovalsEnabled: boolean;
  }
}

/**
 * Functions and not modules, here and in `pages`: what they import is loaded when they are called.
 */
const providers = { AuthCorner: () => import('./provider').then((m) => m.AuthCornerFdm) };
const pages = {
  'lvq-pg-authcorner-orders': () => import('./pages').then((m) => m.orders),
  'lvq-pg-authcorner-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-authcorner-pending': () => import('./pages').then((m) => m.pending),
  'lvq-pg-authcorner-history': () => import('./pages').then((m) => m.history),
  'lvq-pg-authcorner-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-authcorner-decided': () => import('./pages').then((m) => m.decided),
  'lvq-pg-authcorner-help': () => import('./pages').then((m) => m.help),
  'lvq-pg-authcorner-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-authcorner-warning': () => import('./pages').then((m) => m.warning),
  'lvq-pg-authcorner-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-authcorner-decline': () => import('./pages').then((m) => m.decline),
  'lvq-pg-authcorner-failed': () => import('./pages').then((m) => m.failed),
  'lvq-pg-authcorner-closed': () => import('./pages').then((m) => m.tooLate),
  'lvq-pg-authcorner-approved': () => import('./pages').then((m) => m.approved),
  'lvq-pg-authcorner-declined': () => import('./pages').then((m) => m.declined),
};

/**
 * Derived from the two maps above, so an entry added there is known to the types without a change
 * here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Whichever menu or link leads to the corner, the market says in which generation it opens. */
const unlessInLumora: CanActivateFn = () => {
  // Anything but a plain true, a missing rule included, opens the list here.
  if (inject(CommonService).getFeatureRuleByKey('isLumoraApprovalsEnabled') !== true) return true;
  // Lumora takes over, and the false that follows cancels the navigation to this route.
  inject(LumoraPages).navigateWithDeeplink('LUMORA_AUTHCORNER');
  return false;
};

/** Customers approve or decline what their adviser has prepared. */
export const approvals = defineDomain({
  name: 'approvals',
  providers,
  pages,
  links: { LUMORA_AUTHCORNER: ['lvq-pg-authcorner-orders'] },
  routes: [
    {
      path: approvalCorner,
      canActivate: [signedOn, cornerVisit.step()],
      loadComponent: () => import('./screens/corner').then((screen) => screen.TransactionCornerRootComponent),
      children: [
        {
          path: '',
          data: { link: 'TRANSACTIONCORNER' },
          canActivate: [unlessInLumora],
          // Only this empty path asks for the generation; the other children open without that
          // guard.
          loadComponent: () =>
            import('./screens/choose-order').then((screen) => screen.ApprovalListComponent),
        },
        {
          path: 'review/:orderReferenceNumber',
          canActivate: [cornerVisit.step(({ decision }) => !decision.isSpent), onlyFor(isPending)],
          // The guards leave the screen with a pending order from the visit's list and a decision
          // that is not spent.
          loadComponent: () => import('./screens/review').then((screen) => screen.ApprovalDetailComponent),
        },
        {
          path: 'history/:orderReferenceNumber',
          canActivate: [onlyFor((item) => !isPending(item))],
          // The condition is the reverse of the one for review, so an order fits one of the two
          // addresses at a time.
          loadComponent: () =>
            import('./screens/look-back').then((screen) => screen.ApprovalHistoryDetailComponent),
        },
        {
          path: 'result',
          canActivate: [cornerVisit.step(({ decision }) => decision.isDone)],
          // The address names no order; the visit keeps in `decided` which one it was.
          loadComponent: () => import('./screens/result').then((screen) => screen.ApprovalResult),
        },
      ],
    },
  ],
});
