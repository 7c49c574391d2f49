/*
 * Registers the provider, the pages and one link of this domain without loading the code behind
 * them. Each provider or page is a function that imports its module when called, and the keys
 * given here are the names by which pages.ts opens its pages.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ProfessionalInvestor: () => import('./provider').then((m) => m.ProfessionalInvestorFdm) };
/**
 * All twelve come from one module, which is loaded once: the first page opened brings the code of
 * the others.
 */
const pages = {
  'lvq-pg-professional-declare': () => import('./pages').then((m) => m.declare),
  'lvq-pg-professional-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-professional-unable': () => import('./pages').then((m) => m.unable),
  'lvq-pg-professional-pending': () => import('./pages').then((m) => m.pending),
  'lvq-pg-professional-precautions': () => import('./pages').then((m) => m.precautions),
  'lvq-pg-professional-documents': () => import('./pages').then((m) => m.documents),
  'lvq-pg-professional-not-sent': () => import('./pages').then((m) => m.notSent),
  'lvq-pg-professional-sent': () => import('./pages').then((m) => m.sent),
  'lvq-pg-professional-held': () => import('./pages').then((m) => m.held),
  'lvq-pg-professional-give-up': () => import('./pages').then((m) => m.giveUp),
  'lvq-pg-professional-not-changed': () => import('./pages').then((m) => m.notChanged),
  'lvq-pg-professional-ordinary': () => import('./pages').then((m) => m.ordinary),
};

/**
 * Merges into the shared interfaces, with types taken from the two objects above, so a page added
 * there needs no second list here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers with much experience and money ask to be treated as professional investors. */
export const professionalInvestor = defineDomain({
  name: 'professional-investor',
  providers,
  pages,
  links: { LUMORA_PROFESSIONALINVESTOR: ['lvq-pg-professional-declare'] },
});
