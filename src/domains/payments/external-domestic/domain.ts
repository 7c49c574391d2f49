/*
 * Tells the app which provider and pages this domain has and how to load them. Each name stands
 * beside a function that imports its module when called, and defineDomain receives both tables
 * along with the pages of one link.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name that provider() takes in pages.ts. It leads to ExternalDomesticFdm, not to
 * the service class called ExternalDomestic.
 */
const providers = { ExternalDomestic: () => import('./provider').then((m) => m.ExternalDomesticFdm) };
/**
 * Every entry imports the same module, which is evaluated once, and picks its own page from it.
 * The steps in pages.ts use these keys, so a renamed page has to change in both places.
 */
const pages = {
  'lvq-pg-ukfast-destinations': () => import('./pages').then((m) => m.pages.destinations),
  'lvq-pg-ukfast-ineligible': () => import('./pages').then((m) => m.pages.ineligible),
  'lvq-pg-ukfast-unavailable': () => import('./pages').then((m) => m.pages.unavailable),
  'lvq-pg-ukfast-leaving': () => import('./pages').then((m) => m.pages.leaving),
  'lvq-pg-ukfast-new': () => import('./pages').then((m) => m.pages.newPayee),
  'lvq-pg-ukfast-banks': () => import('./pages').then((m) => m.pages.banks),
  'lvq-pg-ukfast-account-types': () => import('./pages').then((m) => m.pages.accountTypes),
  'lvq-pg-ukfast-name-check': () => import('./pages').then((m) => m.pages.nameCheck),
  'lvq-pg-ukfast-not-accepted': () => import('./pages').then((m) => m.pages.notAccepted),
  'lvq-pg-ukfast-saved': () => import('./pages').then((m) => m.pages.saved),
  'lvq-pg-ukfast-amount': () => import('./pages').then((m) => m.pages.amount),
  'lvq-pg-ukfast-sources': () => import('./pages').then((m) => m.pages.sources),
  'lvq-pg-ukfast-purposes': () => import('./pages').then((m) => m.pages.purposes),
  'lvq-pg-ukfast-days': () => import('./pages').then((m) => m.pages.days),
  'lvq-pg-ukfast-recurring': () => import('./pages').then((m) => m.pages.recurring),
  'lvq-pg-ukfast-too-much': () => import('./pages').then((m) => m.pages.tooMuch),
  'lvq-pg-ukfast-review': () => import('./pages').then((m) => m.pages.review),
  'lvq-pg-ukfast-failed': () => import('./pages').then((m) => m.pages.failed),
  'lvq-pg-ukfast-paid': () => import('./pages').then((m) => m.pages.paid),
};

/**
 * Taken from the tables by typeof, so a new entry above adds its name to the shared types without
 * being listed again.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers in the United Kingdom pay people at other banks, and save them as payees. */
export const externalDomestic = defineDomain({
  name: 'external-domestic',
  providers,
  pages,
  links: { LUMORA_NEWPAYEE: ['lvq-pg-ukfast-destinations', 'lvq-pg-ukfast-new'] },
});
