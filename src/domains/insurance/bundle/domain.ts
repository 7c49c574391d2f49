/*
 * Registers the insurance bundle with the app: its provider, the pages of the enrolment and the
 * link that opens the first of them. Provider and pages are loaded through dynamic imports when
 * they are called.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { BundleFna: () => import('./provider').then((m) => m.BundleFnaFdm) };
/**
 * Each key picks one member of the single `bundle` object, so the first page to open brings the
 * code of them all. The pages module gives enrolmentPages the same 'insurancebundle' that stands
 * in these keys; keep the two alike.
 */
const pages = {
  'lvq-pg-insurancebundle-100': () => import('./pages').then((m) => m.bundle.landing),
  'lvq-pg-insurancebundle-unavailable': () => import('./pages').then((m) => m.bundle.unavailable),
  'lvq-pg-insurancebundle-questions': () => import('./pages').then((m) => m.bundle.questions),
  'lvq-pg-insurancebundle-drawer': () => import('./pages').then((m) => m.bundle.drawer),
  'lvq-pg-insurancebundle-not-eligible': () => import('./pages').then((m) => m.bundle.notEligible),
  'lvq-pg-insurancebundle-declaration': () => import('./pages').then((m) => m.bundle.declaration),
  'lvq-pg-insurancebundle-disclaimers': () => import('./pages').then((m) => m.bundle.disclaimers),
  'lvq-pg-insurancebundle-payment': () => import('./pages').then((m) => m.bundle.payment),
  'lvq-pg-insurancebundle-payers': () => import('./pages').then((m) => m.bundle.payers),
  'lvq-pg-insurancebundle-review': () => import('./pages').then((m) => m.bundle.review),
  'lvq-pg-insurancebundle-refused': () => import('./pages').then((m) => m.bundle.refused),
  'lvq-pg-insurancebundle-insured': () => import('./pages').then((m) => m.bundle.insured),
};

/**
 * Providers and pages join the app-wide types. There is no entry for slices, because this domain
 * has no store.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Several insurances in one, for customers with a Hong Kong identity card. */
export const insuranceBundle = defineDomain({
  name: 'insurance-bundle',
  providers,
  pages,
  links: { LUMORA_INSURANCEBUNDLE: ['lvq-pg-insurancebundle-100'] },
});
