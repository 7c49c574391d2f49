/*
 * Registers the domain: its providers, its pages and the links that lead into it. Each provider
 * and page is a function around a dynamic import, so importing this module loads none of the code
 * behind them until such a function is called. The type declarations are derived from the same two
 * objects, so an entry added there is known by name to the type checker without a second list to
 * maintain.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * Each function resolves to the class itself, not to an instance of it. The classes need an
 * injection context, as their fields call inject(), so creating them is left to the caller.
 */
const providers = {
  BellquayCentre: () => import('./centre-provider').then((m) => m.BellquayCentreFdm),
  BellquayEligibility: () => import('./eligibility-provider').then((m) => m.BellquayEligibilityFdm),
  BellquaySetUp: () => import('./set-up-provider').then((m) => m.BellquaySetUpFdm),
  BellquayTerms: () => import('./terms-provider').then((m) => m.BellquayTermsFdm),
  BellquayReview: () => import('./review-provider').then((m) => m.BellquayReviewFdm),
  BellquayHoldings: () => import('./holdings-provider').then((m) => m.BellquayHoldingsFdm),
};

/**
 * One loader for each page module, shared by its pages. Importing a module that is already loaded
 * gives the same module again, so the second page of a group costs no further download.
 */
const loadCentre = () => import('./centre-pages');
const loadEligibility = () => import('./eligibility-pages');
const loadSetUp = () => import('./set-up-pages');
const loadTerms = () => import('./terms-pages');
const loadConcentration = () => import('./concentration-pages');
const loadReview = () => import('./review-pages');
const loadHoldings = () => import('./holdings-pages');

/**
 * The keys are the names that open() takes in the page files, so renaming one means changing those
 * calls too. They roughly follow the customer's path, not the modules: the tenor pages come from
 * the terms module, between pages of the set-up module. Two names may share one page, as the two
 * summary names do.
 */
const pages = {
  'lvq-pg-ebq-landing': () => loadCentre().then((m) => m.landing),
  'lvq-pg-ebq-unavailable': () => loadCentre().then((m) => m.unavailable),
  'lvq-pg-ebq-no-account': () => loadCentre().then((m) => m.noAccount),
  'lvq-pg-ebq-relationship': () => loadCentre().then((m) => m.relationship),
  'lvq-pg-ebq-useful-link': () => loadCentre().then((m) => m.usefulLink),
  'lvq-pg-ebq-info': () => loadCentre().then((m) => m.information),
  'lvq-pg-ebq-info-unavailable': () => loadCentre().then((m) => m.informationUnavailable),
  'lvq-pg-ebq-faq': () => loadCentre().then((m) => m.questions),

  'lvq-pg-ebq-vc-status': () => loadEligibility().then((m) => m.vcStatus),
  'lvq-pg-ebq-cka-update': () => loadEligibility().then((m) => m.ckaUpdate),
  'lvq-pg-ebq-setup': () => loadSetUp().then((m) => m.setUpForm),
  'lvq-pg-ebq-leave': () => loadSetUp().then((m) => m.leaving),
  'lvq-pg-ebq-source-account': () => loadSetUp().then((m) => m.sourceAccount),
  'lvq-pg-ebq-alternate-currency': () => loadSetUp().then((m) => m.alternateCurrency),
  'lvq-pg-ebq-tenor': () => loadTerms().then((m) => m.tenor),
  'lvq-pg-ebq-tenor-tip': () => loadTerms().then((m) => m.tenorTip),
  'lvq-pg-ebq-interest-rate': () => loadTerms().then((m) => m.interestRate),
  'lvq-pg-ebq-disposal-account': () => loadSetUp().then((m) => m.disposalAccount),
  'lvq-pg-ebq-refused': () => loadSetUp().then((m) => m.refused),
  'lvq-pg-ebq-concentration': () => loadConcentration().then((m) => m.concentration),
  'lvq-pg-ebq-concentration-agreement': () => loadConcentration().then((m) => m.agreement),
  'lvq-pg-ebq-concentration-reason': () => loadConcentration().then((m) => m.reason),
  'lvq-pg-ebq-concentration-reasons': () => loadConcentration().then((m) => m.reasons),

  'lvq-pg-ebq-review': () => loadReview().then((m) => m.recap),
  'lvq-pg-ebq-fx-rate-expire-setup': () => loadReview().then((m) => m.rateExpired),
  'lvq-pg-ebq-failed': () => loadReview().then((m) => m.failed),
  'lvq-pg-ebq-placed': () => loadReview().then((m) => m.placed),
  'lvq-pg-ebq-setup-summary-expand-400': () => loadReview().then((m) => m.summary),
  'lvq-pg-qjv-bellquay-summary-expand': () => loadReview().then((m) => m.summary),

  'lvq-pg-ebq-holdings': () => loadHoldings().then((m) => m.list),
  'lvq-pg-ebq-holdings-filter': () => loadHoldings().then((m) => m.filter),
  'lvq-pg-ebq-holdings-options': () => loadHoldings().then((m) => m.options),
  'lvq-pg-ebq-holding': () => loadHoldings().then((m) => m.holding),
};

/**
 * Interfaces of the same name merge across declarations, so this adds the domain's entries to
 * Providers and Pages without replacing what other domains declare there. The empty bodies are
 * intended: everything comes from the extended types.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers place money for some weeks, and get it back with its interest in one of two currencies. */
export const dualCurrency = defineDomain({
  name: 'dual-currency',
  providers,
  pages,
  links: {
    LUMORA_BELLQUAY: ['lvq-pg-ebq-landing'],
    LUMORA_BELLQUAYSETUP: ['lvq-pg-ebq-vc-status'],
    LUMORA_BELLQUAYINFO: ['lvq-pg-ebq-info'],
  },
});
