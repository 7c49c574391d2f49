/*
 * Registers the pages and providers of paying bills with points under one domain. Each name maps
 * to a function that imports its module on demand and picks one export from it. Enrolment has a
 * provider and a module of pages of its own, apart from those that list and pay bills. The two
 * maps serve the types as well, so a name is written once for both uses.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  Quadrelle: () => import('./provider').then((m) => m.QuadrelleFdm),
  QuadrelleEnrolment: () => import('./enrolment-provider').then((m) => m.QuadrelleEnrolmentFdm),
};
const pages = {
  'lvq-pg-quadrelle-000': () => import('./pages').then((m) => m.bills),
  'lvq-pg-quadrelle-intro': () => import('./pages').then((m) => m.intro),
  'lvq-pg-quadrelle-faq': () => import('./pages').then((m) => m.questions),
  'lvq-pg-quadrelle-no-card': () => import('./pages').then((m) => m.noCard),
  'lvq-pg-quadrelle-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-quadrelle-pay': () => import('./pages').then((m) => m.pay),
  'lvq-pg-quadrelle-paid': () => import('./pages').then((m) => m.paid),
  'lvq-pg-quadrelle-not-paid': () => import('./pages').then((m) => m.notPaid),

  'lvq-pg-quadrelle-enrol': () => import('./enrolment-pages').then((m) => m.enrol),
  'lvq-pg-quadrelle-cards': () => import('./enrolment-pages').then((m) => m.cards),
  'lvq-pg-quadrelle-add': () => import('./enrolment-pages').then((m) => m.add),
  'lvq-pg-quadrelle-merchants': () => import('./enrolment-pages').then((m) => m.merchants),
  'lvq-pg-quadrelle-confirm': () => import('./enrolment-pages').then((m) => m.confirm),
  'lvq-pg-quadrelle-not-enrolled': () => import('./enrolment-pages').then((m) => m.notEnrolled),
};

/**
 * Declaration merging adds the keys of both maps to the shared interfaces, so a page or provider
 * added above becomes a known name without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Pays the bills of some merchants with what a card has earned. */
export const billsByPoints = defineDomain({
  name: 'bills-by-points',
  providers,
  pages,
  links: { LUMORA_QUADRELLE: ['lvq-pg-quadrelle-000'] },
});
