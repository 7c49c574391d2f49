/*
 * Registers the providers, pages and link names of the fund explorer under one domain. Each
 * provider and page is given as a function that imports its file, so none of that code is fetched
 * until something asks for it by name. The same two tables also yield the types of the names, so a
 * name and what it loads can't drift apart. Of the four links, two lead to the landing page, one
 * to the list of funds and one to the page of a single fund.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that page files pass to provider(), as explorer-pages does with
 * 'FundExplorer'. A renamed key has to change there too, while a renamed class changes only here.
 */
const providers = {
  FundLanding: () => import('./landing-provider').then((m) => m.FundLandingFdm),
  FundExplorer: () => import('./explorer-provider').then((m) => m.FundExplorerFdm),
  FundComparison: () => import('./comparison-provider').then((m) => m.FundComparisonFdm),
  FundPage: () => import('./detail-provider').then((m) => m.FundPageFdm),
  FundQuestions: () => import('./questions-provider').then((m) => m.FundQuestionsFdm),
};

/**
 * One function for each file of pages. A repeated import() gives the module already loaded, so
 * many ids can share a file at the cost of one download.
 */
const loadLanding = () => import('./landing-pages');
const loadExplorer = () => import('./explorer-pages');
const loadDetails = () => import('./detail-pages');
const loadQuestions = () => import('./questions-pages');

/**
 * The ids are used as plain strings elsewhere, in open(), as the layoutId of a tab and for the
 * drawers of the fund page. Exports of different files may have the same name, such as
 * unavailable, since only the id has to be unique.
 */
const pages = {
  'lvq-pg-emf2-landing-100': () => loadLanding().then((m) => m.browse),
  'lvq-pg-emf2-unavailable': () => loadLanding().then((m) => m.unavailable),
  'lvq-pg-emf2-tnc': () => loadLanding().then((m) => m.disclaimer),
  'lvq-pg-emf2-version': () => loadLanding().then((m) => m.version),
  'lvq-pg-emf2-landing-tooltip': () => loadLanding().then((m) => m.tooltip),
  'rankedfunds-200': () => loadLanding().then((m) => m.rankedFunds),
  'lvq-pg-emf2-rankedfunds-period': () => loadLanding().then((m) => m.period),
  'lvq-pg-emf2-promotion': () => loadLanding().then((m) => m.promotion),

  'lvq-pg-mutualfund-explorer': () => loadExplorer().then((m) => m.funds),
  'lvq-pg-mutualfund-explorer-unavailable': () => loadExplorer().then((m) => m.unavailable),
  'lvq-pg-mutualfund-sort': () => loadExplorer().then((m) => m.sorting),
  'lvq-pg-mutualfund-refine': () => loadExplorer().then((m) => m.refine),
  'lvq-pg-mutualfund-refine-options': () => loadExplorer().then((m) => m.refineOptions),
  'lvq-pg-mutualfund-selection': () => loadExplorer().then((m) => m.selection),
  'lvq-pg-mutualfund-choice': () => loadExplorer().then((m) => m.picks),
  'lvq-pg-mutualfund-comparison': () => loadExplorer().then((m) => m.compare),
  'lvq-pg-mutualfund-comparison-failed': () => loadExplorer().then((m) => m.notCompared),
  'lvq-pg-mutualfund-comparison-performance': () => loadExplorer().then((m) => m.performance),
  'lvq-pg-mutualfund-comparison-portfolio': () => loadExplorer().then((m) => m.portfolio),
  'lvq-pg-mutualfund-comparison-geography': () => loadExplorer().then((m) => m.geography),
  'lvq-pg-mutualfund-comparison-sectors': () => loadExplorer().then((m) => m.sectors),

  'lvq-pg-mutualfund-funddetails': () => loadDetails().then((m) => m.fundDetails),
  'lvq-pg-mutualfund-funddetails-unavailable': () => loadDetails().then((m) => m.unavailable),
  'lvq-pg-mutualfund-funddetails-ap': () => loadDetails().then((m) => m.returns),
  'lvq-pg-mutualfund-funddetails-kf': () => loadDetails().then((m) => m.keyFacts),
  'lvq-pg-mutualfund-funddetails-e': () => loadDetails().then((m) => m.exposure),
  'lvq-pg-mutualfund-funddetails-fth': () => loadDetails().then((m) => m.holdings),
  'lvq-pg-mutualfund-funddetails-d': () => loadDetails().then((m) => m.documents),
  'lvq-pg-mutualfund-funddetails-mail': () => loadDetails().then((m) => m.mail),
  'lvq-pg-mutualfund-funddetails-mail-failed': () => loadDetails().then((m) => m.notSent),

  'lvq-pg-mutualfund-faq': () => loadQuestions().then((m) => m.faq),
  'lvq-pg-mutualfund-faq-questions': () => loadQuestions().then((m) => m.list),
  'lvq-pg-mutualfund-faq-answer': () => loadQuestions().then((m) => m.answer),
};

/**
 * Interfaces of the same name merge, so these entries join those other domains declare in the same
 * way. An id used by two domains with different types would fail to compile.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers look around among the bank's funds, compare some, and find one to buy. */
export const fundExplorer = defineDomain({
  name: 'fund-explorer',
  providers,
  pages,
  links: {
    LVQ_EMF2_LANDING_100: ['lvq-pg-emf2-landing-100'],
    // The entry of the settings.
    eMF2RankedFundsFlow: ['lvq-pg-emf2-landing-100'],
    LUMORA_FUNDEXPLORER: ['lvq-pg-mutualfund-explorer'],
    LUMORA_FUNDDETAIL: ['lvq-pg-mutualfund-funddetails'],
  },
});
