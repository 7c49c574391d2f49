/*
 * Registers two insurances as one domain: the lifestyle cover and the home cover, each with its
 * own provider, its own link and a nearly identical set of pages. The page names differ in their
 * middle part, `lifestyle` or `homeinsurance`, and lead to the `lifestyle` and `home` objects of
 * the same pages module. Nothing is loaded until one of the functions is called. The app-wide
 * types of the names are taken from the two maps.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Both classes live in one module, so loading either brings in the code of both; they remain two
 * providers under two names.
 */
const providers = {
  LifestyleInsurance: () => import('./provider').then((m) => m.LifestyleInsuranceFdm),
  // Serves the home pages: the `homeinsurance` set is built on the provider of this name.
  ZurichPurchase: () => import('./provider').then((m) => m.ZurichPurchaseFdm),
};
/**
 * The two groups mirror each other, from the landing page to the insured one, so a page added to
 * the enrolment usually needs an entry in both. The exception is the page with a single answer: it
 * comes straight from the module, not from either set, and only the lifestyle pages are built with
 * `hasAnswerPages`. A name without an entry here is unknown to the app-wide `Pages` type as well.
 */
const pages = {
  'lvq-pg-lifestyle-100': () => import('./pages').then((m) => m.lifestyle.landing),
  'lvq-pg-lifestyle-unavailable': () => import('./pages').then((m) => m.lifestyle.unavailable),
  'lvq-pg-lifestyle-questions': () => import('./pages').then((m) => m.lifestyle.questions),
  'lvq-pg-zurich-lifestyle-learnmore-faqs-answer-100': () => import('./pages').then((m) => m.answer),
  'lvq-pg-lifestyle-drawer': () => import('./pages').then((m) => m.lifestyle.drawer),
  'lvq-pg-lifestyle-not-eligible': () => import('./pages').then((m) => m.lifestyle.notEligible),
  'lvq-pg-lifestyle-declaration': () => import('./pages').then((m) => m.lifestyle.declaration),
  'lvq-pg-lifestyle-disclaimers': () => import('./pages').then((m) => m.lifestyle.disclaimers),
  'lvq-pg-lifestyle-payment': () => import('./pages').then((m) => m.lifestyle.payment),
  'lvq-pg-lifestyle-payers': () => import('./pages').then((m) => m.lifestyle.payers),
  'lvq-pg-lifestyle-review': () => import('./pages').then((m) => m.lifestyle.review),
  'lvq-pg-lifestyle-refused': () => import('./pages').then((m) => m.lifestyle.refused),
  'lvq-pg-lifestyle-insured': () => import('./pages').then((m) => m.lifestyle.insured),

  'lvq-pg-homeinsurance-100': () => import('./pages').then((m) => m.home.landing),
  'lvq-pg-homeinsurance-unavailable': () => import('./pages').then((m) => m.home.unavailable),
  'lvq-pg-homeinsurance-questions': () => import('./pages').then((m) => m.home.questions),
  'lvq-pg-homeinsurance-drawer': () => import('./pages').then((m) => m.home.drawer),
  'lvq-pg-homeinsurance-not-eligible': () => import('./pages').then((m) => m.home.notEligible),
  'lvq-pg-homeinsurance-declaration': () => import('./pages').then((m) => m.home.declaration),
  'lvq-pg-homeinsurance-disclaimers': () => import('./pages').then((m) => m.home.disclaimers),
  'lvq-pg-homeinsurance-payment': () => import('./pages').then((m) => m.home.payment),
  'lvq-pg-homeinsurance-payers': () => import('./pages').then((m) => m.home.payers),
  'lvq-pg-homeinsurance-review': () => import('./pages').then((m) => m.home.review),
  'lvq-pg-homeinsurance-refused': () => import('./pages').then((m) => m.home.refused),
  'lvq-pg-homeinsurance-insured': () => import('./pages').then((m) => m.home.insured),
};

/**
 * Adds both providers and both groups of pages to the app's interfaces, which other domains extend
 * in the same way. Each interface is empty by itself and takes its members from the map.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers insure what they do in their free time, and what they have at home. */
export const lifestyleInsurance = defineDomain({
  name: 'lifestyle-insurance',
  providers,
  pages,
  links: {
    LUMORA_LIFESTYLE: ['lvq-pg-lifestyle-100'],
    LUMORA_HOMEINSURANCE: ['lvq-pg-homeinsurance-100'],
  },
});
