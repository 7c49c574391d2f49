/*
 * Registers the consent feature with the app: its provider, its pages and the links that lead into
 * it. Provider and pages stand behind dynamic imports, so their code loads when a loader is called
 * and not at registration. The keys tie the parts together: pages open each other by them, and the
 * provider answers with some of them, so a key changed here must change there too.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { InvestorConsent: () => import('./provider').then((m) => m.InvestorConsentFdm) };
const pages = {
  'lvq-pg-investorconsent-markets': () => import('./pages').then((m) => m.markets),
  'lvq-pg-investorconsent-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-investorconsent-none': () => import('./pages').then((m) => m.none),
  'lvq-pg-investorconsent-choice': () => import('./pages').then((m) => m.choice),
  // These keys are put together by the provider's resultPage from market, outcome and an optional
  // ending: CN, Proceed and View give CNConsentUpdateProceedView. Both markets share the same two
  // pages, which ask the provider what to show.
  CNConsentUpdateProceed: () => import('./pages').then((m) => m.kept),
  CNConsentUpdateProceedView: () => import('./pages').then((m) => m.kept),
  CNConsentUpdateError: () => import('./pages').then((m) => m.failed),
  CNConsentUpdateErrorView: () => import('./pages').then((m) => m.failed),
  HKConsentUpdateProceed: () => import('./pages').then((m) => m.kept),
  HKConsentUpdateProceedView: () => import('./pages').then((m) => m.kept),
  HKConsentUpdateError: () => import('./pages').then((m) => m.failed),
  HKConsentUpdateErrorView: () => import('./pages').then((m) => m.failed),
  'lvq-pg-tradenow-identified': () => import('./pages').then((m) => m.identified),
};

/**
 * Declaration merging adds the keys of both tables to the shared interfaces. The types are taken
 * from the tables, so they follow when a key is added or removed.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors say whether exchanges get to know their names, without which they can't buy there. */
export const investorConsent = defineDomain({
  name: 'investor-consent',
  providers,
  pages,
  links: {
    LUMORA_INVESTORCONSENT: ['lvq-pg-investorconsent-markets'],
    CNConsentUpdateError: ['CNConsentUpdateError'],
  },
});
