/*
 * Registers the rewards pages and their providers under one domain, with the links and the address
 * that lead to them. Each entry is a function that imports its module when called, so that code
 * isn't loaded along with this table. The keys are what ties it all together: page files ask for
 * providers by them, and links and open name pages by them.
 */
import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * The page files pass these keys to provider(), so a renamed key has to be renamed there too.
 * RewardsCurrency serves both the points pages and the history pages.
 */
const providers = {
  RewardsCurrency: () => import('./provider').then((m) => m.RewardsCurrencyFdm),
  RedemptionHistory: () => import('./history-provider').then((m) => m.RedemptionHistoryFdm),
  RewardsApwp: () => import('./always-pay-provider').then((m) => m.RewardsApwpFdm),
  RewardsBanner: () => import('./banner').then((m) => m.RewardsBannerFdm),
};
/**
 * The keys serve as layout ids as well: toPoints writes one into its address. Pages that import
 * the same module load together, so opening the history also brings in the code of its sheet.
 */
const pages = {
  'lvq-pg-rewards-points': () => import('./pages').then((m) => m.points),
  'lvq-pg-rewards-cards': () => import('./pages').then((m) => m.cards),
  'lvq-pg-rewards-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-rewards-unavailable': () => import('./pages').then((m) => m.unavailable),

  'lvq-pg-rewards-history': () => import('./history-pages').then((m) => m.history),
  'lvq-pg-rewards-history-order': () => import('./history-pages').then((m) => m.order),
  'lvq-pg-rewards-history-unavailable': () => import('./history-pages').then((m) => m.unavailable),

  'lvq-pg-apwp-settings': () => import('./always-pay-pages').then((m) => m.settings),
  'lvq-pg-apwp-cards': () => import('./always-pay-pages').then((m) => m.cards),
  'lvq-pg-apwp-unavailable': () => import('./always-pay-pages').then((m) => m.unavailable),
  'lvq-pg-apwp-not-this-card': () => import('./always-pay-pages').then((m) => m.notThisCard),
  'lvq-pg-apwp-limits': () => import('./always-pay-pages').then((m) => m.limits),
  'lvq-pg-apwp-periods': () => import('./always-pay-pages').then((m) => m.periods),
  'lvq-pg-apwp-confirm': () => import('./always-pay-pages').then((m) => m.confirm),
  'lvq-pg-apwp-end': () => import('./always-pay-pages').then((m) => m.end),
  'lvq-pg-apwp-failed': () => import('./always-pay-pages').then((m) => m.failed),
  'lvq-pg-apwp-terms': () => import('./always-pay-pages').then((m) => m.terms),
};

/**
 * The names are derived from the two tables, so a new entry there is known to the type checker
 * without a second list. Nothing of this remains at run time.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/**
 * A guard that returns a parsed address makes the router go there instead, which is why the route
 * below needs no component. signedOn stands before it in the list, so if that guard turns the
 * visit down, its answer takes precedence over this redirect.
 */
const toPoints: CanActivateFn = () => inject(Router).parseUrl('/lumora?layoutId=lvq-pg-rewards-points');

/** What a card has earned: what the customer can do with it, what he has done, and whether it pays by itself. */
export const points = defineDomain({
  name: 'points',
  providers,
  pages,
  links: {
    LUMORA_REWARDS: ['lvq-pg-rewards-points'],
    /** From the help pages. */
    REWARDS_CURRENCYDASHBOARD: ['lvq-pg-rewards-points'],
    LUMORA_REWARDS_APWP: ['lvq-pg-apwp-settings'],
  },
  // The address that the phone knows for the same.
  routes: [
    {
      path: 'currencies-dashboard/currencies-dashboard-100',
      canActivate: [signedOn, toPoints],
      children: [],
    },
  ],
});
