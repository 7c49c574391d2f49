/*
 * Registers the card-limits domain: two maps lead from the names of providers and pages to
 * functions that import their modules, and a third leads from deep link names to the page that
 * each opens. The first two also feed the type declarations, so a name has to be written in one
 * place only.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Each entry is a function and not a promise, so the import starts when the entry is called. A
 * static import would pull the provider into whatever loads this module.
 */
const providers = {
  ManageLimit: () => import('./daily-limits-provider').then((m) => m.ManageLimitFdm),
  CardNotPresent: () => import('./card-not-present-provider').then((m) => m.CardNotPresentFdm),
  CardNotPresentdc: () => import('./card-functions-provider').then((m) => m.CardNotPresentdcFdm),
};
/**
 * Several names share one module and differ in the export they take from it. The module is fetched
 * once, however many of its pages are opened. The links below repeat some of these names as
 * strings, so a page that is renamed here has to be renamed there, too.
 */
const pages = {
  'lvq-pg-dailylimits-100': () => import('./daily-limits-pages').then((m) => m.list),
  'lvq-pg-dailylimits-notice': () => import('./daily-limits-pages').then((m) => m.notice),
  'lvq-pg-dailylimits-unavailable': () => import('./daily-limits-pages').then((m) => m.unavailable),
  'lvq-pg-dailylimits-200': () => import('./daily-limits-pages').then((m) => m.edit),
  'lvq-pg-dailylimits-300': () => import('./daily-limits-pages').then((m) => m.review),
  'lvq-pg-dailylimits-400': () => import('./daily-limits-pages').then((m) => m.questions),
  'lvq-pg-dailylimits-700': () => import('./daily-limits-pages').then((m) => m.updated),
  'lvq-pg-dailylimits-900': () => import('./daily-limits-pages').then((m) => m.failed),
  'lvq-pg-cardnotpresent-100': () => import('./card-not-present-pages').then((m) => m.form),
  'lvq-pg-cardnotpresent-unavailable': () => import('./card-not-present-pages').then((m) => m.unavailable),
  'lvq-pg-cardnotpresent-not-in-use': () => import('./card-not-present-pages').then((m) => m.notInUse),
  'lvq-pg-cardnotpresent-failed': () => import('./card-not-present-pages').then((m) => m.failed),
  'lvq-pg-cardnotpresent-done': () => import('./card-not-present-pages').then((m) => m.done),
  'lvq-pg-cardnotpresent-terms': () => import('./card-not-present-pages').then((m) => m.terms),
  'lvq-pg-cardnotpresent-questions': () => import('./card-not-present-pages').then((m) => m.questions),
  'lvq-pg-cardfunctions-100': () => import('./card-functions-pages').then((m) => m.form),
  'lvq-pg-cardfunctions-notice': () => import('./card-functions-pages').then((m) => m.notice),
  'lvq-pg-cardfunctions-unavailable': () => import('./card-functions-pages').then((m) => m.unavailable),
  'lvq-pg-cardfunctions-failed': () => import('./card-functions-pages').then((m) => m.failed),
  'lvq-pg-cardfunctions-done': () => import('./card-functions-pages').then((m) => m.done),
  'lvq-pg-cardfunctions-terms': () => import('./card-functions-pages').then((m) => m.terms),
  'lvq-pg-cardfunctions-questions': () => import('./card-functions-pages').then((m) => m.questions),
};

/**
 * Adds the names of both maps to the shared interfaces. They come from typeof, so the maps must
 * keep their inferred types: an annotation with plain string keys would lose the single names.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** How much a card can pay, and in which ways. */
export const cardLimits = defineDomain({
  name: 'card-limits',
  providers,
  pages,
  links: {
    LUMORA_DAILYLIMITS: ['lvq-pg-dailylimits-100'],
    LUMORA_CARDFUNCTIONS: ['lvq-pg-cardfunctions-100'],
    LUMORA_CARDNOTPRESENT: ['lvq-pg-cardnotpresent-100'],
  },
});
