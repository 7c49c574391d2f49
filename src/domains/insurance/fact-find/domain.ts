/*
 * Registers the insurance fact-find: its provider, its pages by layout name, and two links that
 * both lead to the start page. Provider and pages are functions that import their module when
 * called, so none of that code loads with the registration itself. The shared `Providers` and
 * `Pages` interfaces are extended from the same two maps that `defineDomain` receives, so types
 * and registration can't drift apart.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The key is the name that `provider('InsuranceFactFind')` asks for in the pages, so the two
 * change together.
 */
const providers = { InsuranceFactFind: () => import('./provider').then((m) => m.InsuranceFactFindFdm) };
/**
 * Nine of these names load the same `section` page. The provider's `asEntry` picks among them by
 * these exact strings, spellings such as 'insurence' and 'expanse' included, so a name corrected
 * in one place alone would no longer match.
 */
const pages = {
  'lvq-pg-factfind-start': () => import('./pages').then((m) => m.start),
  'lvq-pg-factfind-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-factfind-questions': () => import('./pages').then((m) => m.questions),
  'lvq-pg-factfind-options': () => import('./pages').then((m) => m.options),
  'lvq-pg-factfind-entries': () => import('./pages').then((m) => m.entries),
  'lvq-pg-factfind-entry': () => import('./pages').then((m) => m.entry),
  'lvq-pg-factfind-summary': () => import('./summary-pages').then((m) => m.summary),
  'lvq-pg-factfind-confirm-summaryexpand-100': () => import('./summary-pages').then((m) => m.summaryBody),
  'lvq-pg-factfind-section': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-landing-personal-info-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-detail-personal-info-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-landing-existing-insurence-100': () =>
    import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-detail-existing-policy-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-landing-income-expanse-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-detail-income-expense-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-landing-insurance-needs-100': () =>
    import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-subseq-detail-insurance-needs-100': () => import('./summary-pages').then((m) => m.section),
  'lvq-pg-factfind-leave': () => import('./summary-pages').then((m) => m.leaving),
  'lvq-pg-factfind-not-saved': () => import('./summary-pages').then((m) => m.notSaved),
  'lvq-pg-factfind-saved': () => import('./summary-pages').then((m) => m.saved),
};

/**
 * Both interfaces take their members from the maps, so a new entry above needs no second edit
 * here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** The customer tells the bank about his situation, so that it can say what insurance he needs. */
export const factFind = defineDomain({
  name: 'fact-find',
  providers,
  pages,
  links: {
    LUMORA_FACTFIND: ['lvq-pg-factfind-start'],
    // Investors of digital wealth come by this one.
    LUMORA_INSURANCE_EFNA: ['lvq-pg-factfind-start'],
  },
});
