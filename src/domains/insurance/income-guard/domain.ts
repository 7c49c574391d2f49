/*
 * Makes the income guard known to the app under its provider's name, its pages' names and one
 * link, which leads to the landing page. The maps hold functions and not the modules themselves,
 * so importing this domain does not yet load its pages or provider. The types of the names are
 * derived from the same maps.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { IncomeGuard: () => import('./provider').then((m) => m.IncomeGuardFdm) };
/**
 * The answer page does not follow the `halcyra` pattern of the others. The provider's `answerPage`
 * spells the same name, so the two have to stay equal.
 */
const pages = {
  'lvq-pg-halcyra-100': () => import('./pages').then((m) => m.landing),
  'lvq-pg-halcyra-plan': () => import('./pages').then((m) => m.plan),
  'lvq-pg-halcyra-section': () => import('./pages').then((m) => m.shared.section),
  'lvq-pg-halcyra-documents': () => import('./pages').then((m) => m.shared.documents),
  'lvq-pg-halcyra-questions': () => import('./pages').then((m) => m.shared.questions),
  'lvq-pg-secure-faq-details-list': () => import('./pages').then((m) => m.shared.answer),
  'lvq-pg-halcyra-unavailable': () => import('./pages').then((m) => m.shared.unavailable),
  'lvq-pg-halcyra-refused': () => import('./pages').then((m) => m.shared.refused),
  'lvq-pg-halcyra-quote': () => import('./pages').then((m) => m.quote),
};

/**
 * Makes the names above part of the app-wide types; an entry removed from a map disappears from
 * these as well.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers read of a partner's income guard, and go on to the partner's site to take it out. */
export const incomeGuard = defineDomain({
  name: 'income-guard',
  providers,
  pages,
  links: { LUMORA_INCOMEGUARD: ['lvq-pg-halcyra-100'] },
});
