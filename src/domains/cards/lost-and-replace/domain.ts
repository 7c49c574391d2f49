/*
 * Registers the lost-and-replace domain: its lazily loaded provider and pages, the deep links into
 * them and the Angular routes for both purposes. On each road's first screen, and on the replace
 * review, `unlessInLumora` can turn the customer away to the newer pages before the older screen
 * opens. The other guards are built from `roads` and test the visit, so a review needs chosen
 * cards and a result screen needs results. Both roads share the choosing and result screens, which
 * are told apart by `purpose` in the route data.
 */
import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { LumoraPages } from '#core/app/lumora-pages';
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { CommonService } from '#core/market/common-service';
import { signedOn } from '#core/sign-on/signed-on';
import { Callers } from './callers';
import type { Purpose } from './cards';
import { beginAnew, chosenIn, roads, steps } from './road';

/**
 * Merges this domain's key into the shared rule names, so that the guard below can ask for it as a
 * typed key.
 */
declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Lost cards and those that take their place have design-system pages. */
    enableReportLostLvq: boolean;
  }
}

/**
 * The key has to stay the same as the name that `provider('Reportlost')` asks for in the pages.
 */
const providers = { Reportlost: () => import('./provider').then((m) => m.ReportlostFdm) };
const pages = {
  'lvq-pg-lostcards-cards': () => import('./pages').then((m) => m.lostCards),
  'lvq-pg-lostcards-choice': () => import('./pages').then((m) => m.lostChoice),
  'lvq-pg-lostcards-unavailable': () => import('./pages').then((m) => m.lostUnavailable),
  'lvq-pg-lostcards-unable': () => import('./pages').then((m) => m.notReported),
  'lvq-pg-lostcards-confirm': () => import('./pages').then((m) => m.confirm),
  'lvq-pg-lostcards-consent': () => import('./pages').then((m) => m.consent),
  'lvq-pg-lostcards-denied': () => import('./pages').then((m) => m.denied),
  'lvq-pg-lostcards-reported': () => import('./pages').then((m) => m.reported),
  'lvq-pg-lostcards-partly': () => import('./pages').then((m) => m.partlyReported),
  'lvq-pg-newcards-cards': () => import('./pages').then((m) => m.newCards),
  'lvq-pg-newcards-choice': () => import('./pages').then((m) => m.newChoice),
  'lvq-pg-newcards-unavailable': () => import('./pages').then((m) => m.newUnavailable),
  'lvq-pg-newcards-unable': () => import('./pages').then((m) => m.notReplaced),
  'lvq-pg-newcards-address': () => import('./pages').then((m) => m.address),
  'lvq-pg-newcards-review': () => import('./pages').then((m) => m.review),
  'lvq-pg-newcards-denied': () => import('./pages').then((m) => m.notOrdered),
  'lvq-pg-newcards-ordered': () => import('./pages').then((m) => m.ordered),
  'lvq-pg-newcards-partly': () => import('./pages').then((m) => m.partlyOrdered),
};

/**
 * Both name lists are derived from the maps above, so a page or provider added there is declared
 * here without a second edit.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** For whoever has a card in hand, and for whoever has to choose first. */
const links = {
  LUMORA_LOSTCARDS: ['lvq-pg-lostcards-cards'],
  LUMORA_LOSTCARDS_CHOICE: ['lvq-pg-lostcards-cards', 'lvq-pg-lostcards-choice'],
  LUMORA_NEWCARDS: ['lvq-pg-newcards-address'],
  LUMORA_NEWCARDS_CHOICE: ['lvq-pg-newcards-cards', 'lvq-pg-newcards-choice'],
} as const;

/**
 * The guard appends `_CHOICE` to these names, so each of them needs a counterpart with that ending
 * in `links`.
 */
const linkFor = { report: 'LUMORA_LOSTCARDS', replace: 'LUMORA_NEWCARDS' } as const;

/** Whichever screen or menu leads here, the market says in which generation the road opens. */
const unlessInLumora =
  (purpose: Purpose): CanActivateFn =>
  () => {
    // With the rule off, this guard lets the older screen open and doesn't touch `Callers`.
    if (!inject(CommonService).getFeatureRuleByKey('enableReportLostLvq')) return true;
    // `inject` works only while the guard runs synchronously, so nothing may be awaited before
    // this line. No caller, or one without chosen cards, becomes an empty list.
    const cardIds = inject(Callers).take()?.chosen ?? [];
    const link = linkFor[purpose];
    // For example, 'report' with two ids opens LUMORA_LOSTCARDS with both, while 'replace' with
    // none opens LUMORA_NEWCARDS_CHOICE, where the customer picks first.
    inject(LumoraPages).navigateWithDeeplink(cardIds.length > 0 ? link : `${link}_CHOICE`, { cardIds });
    // Cancels the Angular navigation, since the deep link has just taken its place.
    return false;
  };

const { report, replace } = roads;
/**
 * In the guards below, a destructured `results` is the visit's own field and hides the loader of
 * that name declared here.
 */
const chooseCards = () => import('./screens/choose-cards').then((screen) => screen.ChooseCards);
const results = () => import('./screens/results').then((screen) => screen.Results);

/** Customers block cards that are lost or stolen, and order others in place of these and of damaged ones. */
export const lostAndReplace = defineDomain({
  name: 'lost-and-replace',
  providers,
  pages,
  links,
  routes: [
    {
      path: steps.report.choose,
      data: { link: 'REPORTLOST', purpose: 'report' },
      canActivate: [signedOn, unlessInLumora('report'), report.step(), beginAnew('report')],
      loadComponent: chooseCards,
    },
    {
      path: steps.report.review,
      data: { purpose: 'report' },
      canActivate: [signedOn, report.step((visit) => chosenIn(visit).length > 0 && !visit.order.isSpent)],
      // The guard above also asks that the order isn't spent, so a visit whose order has gone out
      // doesn't pass for this screen again.
      loadComponent: () => import('./screens/block-cards').then((screen) => screen.ReportLost400Component),
    },
    {
      path: steps.report.result,
      data: { purpose: 'report' },
      canActivate: [signedOn, report.step(({ results }) => results)],
      loadComponent: results,
    },
    {
      path: steps.replace.choose,
      data: { link: 'REPLACECARD', purpose: 'replace' },
      canActivate: [signedOn, unlessInLumora('replace'), replace.step(), beginAnew('replace')],
      loadComponent: chooseCards,
    },
    {
      path: steps.replace.review,
      canActivate: [
        signedOn,
        unlessInLumora('replace'),
        replace.step(),
        beginAnew('replace'),
        replace.step(({ chosen }) => chosen.length > 0),
      ],
      // Unlike its counterpart for reports, this review can be an entry of its own, hence the
      // market check and `beginAnew`. The test for chosen cards is listed after `beginAnew`
      // because Angular starts guards in their order.
      loadComponent: () => import('./screens/order-cards').then((screen) => screen.ReplaceCard400Component),
    },
    {
      path: steps.replace.result,
      data: { purpose: 'replace' },
      canActivate: [signedOn, replace.step(({ results }) => results)],
      loadComponent: results,
    },
  ],
});
