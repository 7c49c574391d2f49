/*
 * Registers the securities account domain: its providers, pages, deep links and routes. Providers
 * and pages are maps from a name to a function that imports the module and picks one export, so
 * nothing of them loads before its function is called. Page modules refer to these names as
 * strings, through provider and open, and the type declarations make the names known to the rest
 * of the program. Links lead to page names from the same map, while routes load screens behind the
 * sign-on guard.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * Each key is the string that page modules pass to provider, as in
 * provider('SecuritiesDocuments'). Renaming one means changing those calls as well.
 */
const providers = {
  SecuritiesAccountOpening: () => import('./opening-provider').then((m) => m.SecuritiesAccountOpeningFdm),
  SecuritiesMarkets: () => import('./markets-provider').then((m) => m.SecuritiesMarketsFdm),
  SecuritiesInvestor: () => import('./investor-provider').then((m) => m.SecuritiesInvestorFdm),
  SecuritiesReview: () => import('./review-provider').then((m) => m.SecuritiesReviewFdm),
  SecuritiesResult: () => import('./result-provider').then((m) => m.SecuritiesResultFdm),
  SecuritiesDocuments: () => import('./documents-provider').then((m) => m.SecuritiesDocumentsFdm),
  // The pages with the experience questions use it too: before the paper form, they hand the
  // finished review to its takeReview.
  STOBrokerageCAR: () => import('./form-provider').then((m) => m.STOBrokerageCARFdm),
  // One provider serves the questions by themselves, before an opening and before the paper form;
  // its road remembers which of them it is.
  CustomerAccountReview: () => import('./experience-provider').then((m) => m.CustomerAccountReviewFdm),
};
/**
 * Keys are the targets of open and replace and of the links below. Several keys may share a module
 * and differ only in the export: 'lvq-pg-secacc-experience' and 'lvq-pg-sto-ebrk-car' both import
 * experience-pages, which the module system evaluates once.
 */
const pages = {
  // Besides being a link target, it is where the question pages before an opening or a paper form
  // turn when no review has begun or the outcome is unknown.
  LVQ_STOCKSERVICES_AOP: () => import('./markets-pages').then((m) => m.relationship),
  lvq_acq_hk_page2: () => import('./markets-pages').then((m) => m.marketForm),
  'lvq-pg-secacc-employed': () => import('./markets-pages').then((m) => m.employed),
  'lvq-pg-secacc-add': () => import('./markets-pages').then((m) => m.addition),
  lvq_acq_hk_page3: () => import('./investor-pages').then((m) => m.investorForm),
  'lvq-pg-secacc-option': () => import('./investor-pages').then((m) => m.one),
  'lvq-pg-secacc-options': () => import('./investor-pages').then((m) => m.several),
  'lvq-pg-secacc-review': () => import('./review-pages').then((m) => m.recap),
  'lvq-pg-secacc-payers': () => import('./review-pages').then((m) => m.payers),
  'lvq-pg-secacc-refused': () => import('./review-pages').then((m) => m.refused),
  'lvq-pg-secacc-add-review': () => import('./review-pages').then((m) => m.additionReview),
  'lvq-pg-secacc-not-added': () => import('./review-pages').then((m) => m.notAdded),
  'lvq-pg-secacc-opened': () => import('./result-pages').then((m) => m.opened),
  'lvq-pg-secacc-added': () => import('./result-pages').then((m) => m.added),
  'lvq-pg-secacc-looked-at': () => import('./result-pages').then((m) => m.lookedAt),
  'lvq-pg-secacc-declined': () => import('./result-pages').then((m) => m.declined),
  'lvq-pg-ebrkao-error-100': () => import('./stop-pages').then((m) => m.error),
  LVQ_PENDING_APPLICATION: () => import('./stop-pages').then((m) => m.pendingApplication),
  'lvq-pg-secacc-present': () => import('./stop-pages').then((m) => m.present),
  'lvq-pg-secacc-unavailable': () => import('./stop-pages').then((m) => m.unavailable),
  'lvq-pg-secacc-all-markets': () => import('./stop-pages').then((m) => m.allMarkets),
  'lvq-pg-secacc-no-payer': () => import('./stop-pages').then((m) => m.noPayer),
  'lvq-pg-secacc-add-unavailable': () => import('./stop-pages').then((m) => m.additionUnavailable),
  // The tax form sheet comes back here after signing, and also when nobody knows whether the
  // signature arrived.
  LVQ_W8BEN_PENDING_APPLICATION: () => import('./document-pages').then((m) => m.pending),
  'lvq-pg-secacc-tax-form': () => import('./document-pages').then((m) => m.taxForm),
  'lvq-pg-secacc-not-signed': () => import('./document-pages').then((m) => m.notSigned),
  'lvq-pg-secacc-experience': () => import('./experience-pages').then((m) => m.beforeOpening),
  'lvq-pg-car-questions': () => import('./experience-pages').then((m) => m.questions),
  'lvq-pg-car-option': () => import('./experience-pages').then((m) => m.option),
  'lvq-pg-car-day': () => import('./experience-pages').then((m) => m.day),
  'lvq-pg-car-refused': () => import('./experience-pages').then((m) => m.notSent),
  'lvq-pg-car-done': () => import('./experience-pages').then((m) => m.done),
  'lvq-pg-sto-ebrk-form': () => import('./form-pages').then((m) => m.introduction),
  'lvq-pg-sto-ebrk-relationship': () => import('./form-pages').then((m) => m.relationship),
  'lvq-pg-sto-ebrk-option': () => import('./form-pages').then((m) => m.option),
  'lvq-pg-sto-ebrk-car': () => import('./experience-pages').then((m) => m.beforeForm),
  'lvq-pg-sto-ebrk-upload': () => import('./form-pages').then((m) => m.upload),
  'lvq-pg-sto-ebrk-success': () => import('./form-pages').then((m) => m.success),
};

declare module '#core/domains/names' {
  // Derived from the map itself, so a new entry above becomes a known name without a second list
  // to maintain.
  interface Providers extends Loaded<typeof providers> {}
  // Interfaces of the same name merge, so these pages join those that other domains declare.
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers open an account for shares, see what it can do, and trade with it on more markets. */
export const securitiesAccount = defineDomain({
  name: 'securities-account',
  providers,
  pages,
  links: {
    LUMORA_ACQEBROKERAGE: ['LVQ_STOCKSERVICES_AOP'],
    LUMORA_EBROKERAGEAOP: ['lvq-pg-secacc-add'],
    LUMORA_EBROKERAGEDOCUMENTS: ['LVQ_W8BEN_PENDING_APPLICATION'],
    LUMORA_CUSTOMERACCOUNTREVIEW: ['lvq-pg-car-questions'],
  },
  routes: [
    {
      path: 'ebrkaccountopening/ebrk-account-opening-100',
      data: { link: 'EBRKACCOUNTOPENING' },
      canActivate: [signedOn],
      // Imported on navigation, so the screen stays out of the initial bundle.
      loadComponent: () => import('./screens/landing').then((screen) => screen.Landing),
    },
    {
      path: 'ebrokerage/account-information',
      data: { link: 'EBRKACCOUNTINFO' },
      canActivate: [signedOn],
      // Like the landing screen, it has its own path and isn't reached through the pages map.
      loadComponent: () =>
        import('./screens/account-information').then((screen) => screen.AccountInformation),
    },
  ],
});
