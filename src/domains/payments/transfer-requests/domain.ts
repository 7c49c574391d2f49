/*
 * Registers the providers and pages for requests to the customer's own accounts elsewhere and for
 * consents, together with the links that open them. Nothing of them is imported up front: each
 * entry is a function that loads its module when called and picks one export from it.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that pages hand to provider(), as consent-pages does with 'Me2meConsent'.
 */
const providers = {
  Me2me: () => import('./request-provider').then((m) => m.Me2meFdm),
  Me2meConsent: () => import('./consent-provider').then((m) => m.Me2meConsentFdm),
};
/**
 * The keys are what open() and replace() are given, so a page renamed here must be renamed there.
 * The exports may be called otherwise: 'lvq-pg-me2me-consent-new' is form. Entries that import the
 * same module share one instance of it.
 */
const pages = {
  'lvq-pg-me2me-request-100': () => import('./request-pages').then((m) => m.intro),
  'lvq-pg-me2me-request-200': () => import('./request-pages').then((m) => m.request),
  'lvq-pg-me2me-request-ineligible': () => import('./request-pages').then((m) => m.ineligible),
  'lvq-pg-me2me-request-unavailable': () => import('./request-pages').then((m) => m.unavailable),
  'lvq-pg-me2me-request-banks': () => import('./request-pages').then((m) => m.banks),
  'lvq-pg-me2me-request-accounts': () => import('./request-pages').then((m) => m.accounts),
  'lvq-pg-me2me-request-confirm': () => import('./request-pages').then((m) => m.confirm),
  'lvq-pg-me2me-request-sent': () => import('./request-pages').then((m) => m.sent),
  'lvq-pg-me2me-request-failed': () => import('./request-pages').then((m) => m.failed),

  'lvq-pg-me2me-consent-100': () => import('./consent-pages').then((m) => m.list),
  'lvq-pg-me2me-consent-ineligible': () => import('./consent-pages').then((m) => m.ineligible),
  'lvq-pg-me2me-consent-unavailable': () => import('./consent-pages').then((m) => m.unavailable),
  'lvq-pg-me2me-consent-new': () => import('./consent-pages').then((m) => m.form),
  'lvq-pg-me2me-consent-banks': () => import('./consent-pages').then((m) => m.banks),
  'lvq-pg-me2me-consent-accounts': () => import('./consent-pages').then((m) => m.accounts),
  'lvq-pg-me2me-consent-confirm': () => import('./consent-pages').then((m) => m.confirm),
  'lvq-pg-me2me-consent-end': () => import('./consent-pages').then((m) => m.end),
  'lvq-pg-me2me-consent-failed': () => import('./consent-pages').then((m) => m.failed),
};

/**
 * Merges the names into the app-wide interfaces. The types are taken from the two tables, so a new
 * entry there needs no second listing here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Money from the customer's own accounts at other banks, and what those banks may take from here. */
export const transferRequests = defineDomain({
  name: 'transfer-requests',
  providers,
  pages,
  links: {
    LUMORA_ME2ME_REQUEST: ['lvq-pg-me2me-request-200'],
    LUMORA_ME2ME_CONSENT: ['lvq-pg-me2me-consent-100'],
  },
});
