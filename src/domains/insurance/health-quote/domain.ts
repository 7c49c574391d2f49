/*
 * Registers the health quote with the app: the names of its provider and pages, and the link that
 * opens its landing page. Each entry is a function round a dynamic import, so the code behind a
 * name is loaded only once that function is called. The same two maps serve `defineDomain` at run
 * time and the app-wide `Providers` and `Pages` types at compile time.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { HealthQuote: () => import('./provider').then((m) => m.HealthQuoteFdm) };
/**
 * The answer page's name stands in the provider too, as `answerPage`: rename both together.
 */
const pages = {
  'lvq-pg-vantreo-100': () => import('./pages').then((m) => m.landing),
  'lvq-pg-vantreo-section': () => import('./pages').then((m) => m.shared.section),
  'lvq-pg-vantreo-documents': () => import('./pages').then((m) => m.shared.documents),
  'lvq-pg-vantreo-questions': () => import('./pages').then((m) => m.shared.questions),
  'lvq-pg-vantreo-faq-details-list': () => import('./pages').then((m) => m.shared.answer),
  'lvq-pg-vantreo-unavailable': () => import('./pages').then((m) => m.shared.unavailable),
  'lvq-pg-vantreo-refused': () => import('./pages').then((m) => m.shared.refused),
  'lvq-pg-vantreo-quote': () => import('./pages').then((m) => m.quote),
  'lvq-pg-vantreo-quotation': () => import('./pages').then((m) => m.quotation),
};

/**
 * Merges this domain's names into the app's own interfaces. The types are read off the maps above,
 * so a new entry there needs no second list here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers learn what a partner's health insurance would cost them. */
export const healthQuote = defineDomain({
  name: 'health-quote',
  providers,
  pages,
  links: { LUMORA_HEALTHQUOTE: ['lvq-pg-vantreo-100'] },
});
