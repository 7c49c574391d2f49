/*
 * Declares the stock-detail domain with its providers, pages, link and route. Providers, pages and
 * the screen sit behind dynamic imports, so their code is fetched when it is first needed. The
 * names known to the compiler are derived from the same objects that do the loading, which keeps
 * the two in step.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';

/**
 * The keys are the names that provider() takes in the pages, so renaming one means changing both
 * places.
 */
const providers = {
  StockDetail: () => import('./detail-provider').then((m) => m.StockDetailFdm),
  StockQuote: () => import('./quote-provider').then((m) => m.StockQuoteFdm),
  StockAnalysis: () => import('./analysis-provider').then((m) => m.StockAnalysisFdm),
};

/**
 * A module is evaluated once however often it is imported, so further pages reuse the first load.
 */
const load = () => import('./pages');

/**
 * Basic data, additional data, related CBBCs and related warrants each answer to two names, so a
 * change to one of those pages shows under both.
 */
const pages = {
  LVQ_STOCKSERVICES_STOCKDETAIL: () => load().then((m) => m.stockDetails),
  'lvq-pg-ebrk-stockdetail-unavailable': () => load().then((m) => m.unavailable),
  'lvq-pg-ebrk-stockdetail-basicdata': () => load().then((m) => m.basicData),
  'lvq-pg-stockservice-stockdetail-basicdata-info': () => load().then((m) => m.basicData),
  'lvq-pg-ebrk-stockdetail-quote': () => load().then((m) => m.quote),
  'lvq-pg-ebrk-stockdetail-basicdata-real': () => load().then((m) => m.realBasicData),
  'lvq-pg-real-quote-notice': () => load().then((m) => m.quoteNotice),
  'lvq-pg-real-quote-relatedcbbcs': () => load().then((m) => m.relatedCBBCs),
  'lvq-pg-real-quote-relatedwarrants': () => load().then((m) => m.relatedWarrants),
  'lvq-pg-real-quote-additionaldata': () => load().then((m) => m.additionalData),
  'lvq-pg-stockservice-related-cbbcs-info': () => load().then((m) => m.relatedCBBCs),
  'lvq-pg-stockservice-related-warrants-info': () => load().then((m) => m.relatedWarrants),
  'lvq-pg-stockservice-additionaldata-info': () => load().then((m) => m.additionalData),
  'lvq-pg-ebrk-stockdetail-queue': () => load().then((m) => m.priceQueue),
  'lvq-pg-ebrk-stockdetail-story': () => load().then((m) => m.story),
  'lvq-pg-ebrk-stockdetail-analysis': () => load().then((m) => m.analysis),
};

/**
 * Declaration merging adds the keys above to the shared lists of names; a new entry needs no
 * second declaration here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors see what a share costs, how its price moves, and what is told of it, and buy or sell it. */
export const stockDetail = defineDomain({
  name: 'stock-detail',
  providers,
  pages,
  links: { LVQ_STOCKSERVICES_STOCKDETAIL: ['LVQ_STOCKSERVICES_STOCKDETAIL'] },
  routes: [
    {
      path: 'ebrokerage/stock-detail',
      canActivate: [signedOn],
      loadComponent: () => import('./screens/stock').then((screen) => screen.StockDetailScreen),
    },
  ],
});
