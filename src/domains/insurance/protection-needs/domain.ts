/*
 * Registers the provider, the pages and the deep link of the needs profile. Provider and pages are
 * imported on demand, and the same two maps also give the types by which other code can name them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { ProtectionNeeds: () => import('./provider').then((m) => m.ProtectionNeedsFdm) };
/**
 * All entries import the same module, so the first page to open brings the code of the others with
 * it.
 */
const pages = {
  'lvq-pg-needs-profile': () => import('./pages').then((m) => m.profile),
  'lvq-pg-needs-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-needs-marital': () => import('./pages').then((m) => m.marital),
  'lvq-pg-needs-insurance': () => import('./pages').then((m) => m.insurance),
  'lvq-pg-needs-benefit-period': () => import('./pages').then((m) => m.benefitPeriod),
  'lvq-pg-needs-payment-period': () => import('./pages').then((m) => m.paymentPeriod),
  'lvq-pg-needs-leave': () => import('./pages').then((m) => m.leaving),
  'lvq-pg-needs-not-saved': () => import('./pages').then((m) => m.notSaved),
  'lvq-pg-needs-saved': () => import('./pages').then((m) => m.saved),
};

/**
 * Merges the names into the shared interfaces. A page added to the map above is known there
 * without a second list.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The customer says what he wants to be protected from. */
export const protectionNeeds = defineDomain({
  name: 'protection-needs',
  providers,
  pages,
  links: { LUMORA_PROTECTIONNEEDS: ['lvq-pg-needs-profile'] },
});
