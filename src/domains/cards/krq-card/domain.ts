/*
 * Makes the card's provider and pages known to the app under their names, with a link that leads
 * to the landing page. Each entry is a function around a dynamic import, so the code behind it is
 * fetched only when the entry is called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name that the pages pass to provider(), so both must change together.
 */
const providers = { Xsellkrqcard: () => import('./provider').then((m) => m.XsellkrqcardFdm) };
const pages = {
  'lvq-pg-krqcard-landing': () => import('./pages').then((m) => m.landing),
  'lvq-pg-krqcard-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-krqcard-others': () => import('./pages').then((m) => m.others),
  'lvq-pg-krqcard-held': () => import('./pages').then((m) => m.held),
  'lvq-pg-krqcard-sent': () => import('./pages').then((m) => m.sent),
  'lvq-pg-krqcard-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-krqcard-terms': () => import('./pages').then((m) => m.terms),
  'lvq-pg-krqcard-summary': () => import('./pages').then((m) => m.summary),
  'lvq-pg-krqcard-error': () => import('./pages').then((m) => m.someError),
  'lvq-pg-krqcard-success': () => import('./pages').then((m) => m.success),
  'lvq-pg-krqcard-thanks': () => import('./pages').then((m) => m.thanks),
};

/**
 * The types are derived from the two objects above, so a new page or provider needs an entry there
 * and none here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers of digital wealth take the credit card that the bank has ready for them. */
export const krqCard = defineDomain({
  name: 'krq-card',
  providers,
  pages,
  links: { LUMORA_KRQCARD: ['lvq-pg-krqcard-landing'] },
});
