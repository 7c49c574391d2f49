/*
 * Declares what the stock-services domain offers: its providers, its pages and the links that lead
 * to them, all handed to defineDomain under names. Every provider and page is a function that
 * imports its module when called, so declaring the domain fetches none of them. The same two
 * tables also feed the shared types of names, so one edit here changes both what can be loaded and
 * what compiles.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names by which a provider is known, and they need not match its file:
 * StockTradeConfirm comes from review-provider. Each loader resolves to the class, not to an
 * instance of it.
 */
const providers = {
  StockServices: () => import('./menu-provider').then((m) => m.StockServicesFdm),
  StockSearch: () => import('./search-provider').then((m) => m.StockSearchFdm),
  StockTrade: () => import('./order-provider').then((m) => m.StockTradeFdm),
  StockAgreements: () => import('./agreement-provider').then((m) => m.StockAgreementsFdm),
  StockKnowledge: () => import('./knowledge-provider').then((m) => m.StockKnowledgeFdm),
  StockTradeConfirm: () => import('./review-provider').then((m) => m.StockTradeConfirmFdm),
};

/**
 * Pages of one group share a module, and import() gives back the same module for a path already
 * loaded. Opening the search sheet after the order page therefore fetches nothing new.
 */
const loadMenu = () => import('./menu-pages');
const loadOrder = () => import('./order-pages');
const loadAgreements = () => import('./agreement-pages');
const loadReview = () => import('./review-pages');

/**
 * Other pages open these by the exact key, as the order page does with lvq-pg-tradenow-search, so
 * a key can't be renamed here alone.
 */
const pages = {
  LVQ_STOCKSERVICES_MENULIST: () => loadMenu().then((m) => m.menu),
  LVQ_STOCKSERVICES_AO: () => loadMenu().then((m) => m.noAccount),
  LVQ_STOCKSERVICES_ACCOUNTDETAILS: () => loadMenu().then((m) => m.accountDetails),
  LVQ_STOCKSERVICES_ERR: () => loadMenu().then((m) => m.unavailable),

  LVQ_STOCKSERVICES_TRADENOW: () => loadOrder().then((m) => m.order),
  'lvq-pg-tradenow-unavailable': () => loadOrder().then((m) => m.unavailable),
  'lvq-pg-tradenow-search': () => loadOrder().then((m) => m.search),
  'lvq-pg-stockservice-ebrk-key-stats': () => loadOrder().then((m) => m.keyStatistics),
  'lvq-pg-tradenow-types': () => loadOrder().then((m) => m.types),
  'lvq-pg-tradenow-calendar': () => loadOrder().then((m) => m.calendar),
  'lvq-pg-tradenow-accounts': () => loadOrder().then((m) => m.accounts),
  'lvq-pg-tradenow-payers': () => loadOrder().then((m) => m.payers),
  'lvq-pg-tradenow-estimate': () => loadOrder().then((m) => m.estimate),
  'lvq-pg-tradenow-covered': () => loadOrder().then((m) => m.covered),

  // Two exports differ by one letter: this name shows agreements, while lvq-pg-tradenow-agreement
  // shows agreement.
  LVQ_STOCKSERVICES_IFP: () => loadAgreements().then((m) => m.agreements),
  LVQ_STOCKSERVICES_IFP_DISCLAIMER: () => loadAgreements().then((m) => m.disclaimer),
  'lvq-pg-tradenow-agreement': () => loadAgreements().then((m) => m.agreement),
  'lvq-pg-tradenow-not-agreed': () => loadAgreements().then((m) => m.notAgreed),
  'lvq-pg-tradenow-agreed': () => loadAgreements().then((m) => m.agreed),
  'lvq-pg-tradenow-knowledge': () => loadAgreements().then((m) => m.knowledge),

  'lvq-pg-tradenow-keyfacts': () => loadReview().then((m) => m.keyFacts),
  'lvq-pg-tradenow-care': () => loadReview().then((m) => m.care),
  'lvq-pg-tradenow-refused': () => loadReview().then((m) => m.refused),
  'lvq-pg-tradenow-preconfirm': () => loadReview().then((m) => m.review),
  'lvq-pg-tradenow-fees': () => loadReview().then((m) => m.fees),
  'lvq-pg-tradenow-preclearance': () => loadReview().then((m) => m.preClearance),
  'lvq-pg-tradenow-confirm': () => loadReview().then((m) => m.placed),
  'lvq-pg-tradenow-failed': () => loadReview().then((m) => m.failed),
  'lvq-pg-TN-confirm-001': () => loadReview().then((m) => m.summary),
  // Whoever has come from the phone's own pages sees the summary under this name.
  'lvq-pg-stockservice-tradenow-confirm-001': () => loadReview().then((m) => m.summary),
};

/**
 * Declaration merging adds the keys above to the app's shared interfaces. The bodies stay empty
 * because the members are derived from the tables, so a new page needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** All that investors can do with shares on pages, and their orders. */
export const stockServices = defineDomain({
  name: 'stock-services',
  providers,
  pages,
  links: {
    LVQ_STOCKSERVICES: ['LVQ_STOCKSERVICES_MENULIST'],
    LVQ_STOCKSERVICES_ACCOUNTDETAILS: ['LVQ_STOCKSERVICES_ACCOUNTDETAILS'],
  },
});
