/*
 * Registers the holdings pages and their provider under the names by which they are opened. Both
 * maps hold functions with dynamic imports, so the code behind a name is fetched when it is first
 * wanted and not with the app.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = { StockHoldings: () => import('./provider').then((m) => m.StockHoldingsFdm) };

/**
 * An imported module is kept, so the pages share one load however many of them open.
 */
const load = () => import('./pages');

const pages = {
  LVQ_STOCKSERVICES_STOCKHOLDINGS: () => load().then((m) => m.holdings),
  'lvq-pg-stock-holdings-unavailable': () => load().then((m) => m.unavailable),
  'lvq-pg-stock-holdings-filter': () => load().then((m) => m.filter),
  'lvq-pg-stock-holdings-order': () => load().then((m) => m.order),
  'lvq-pg-stock-holdings-reminder': () => load().then((m) => m.reminder),
  'lvq-pg-stock-holdings-detail': () => load().then((m) => m.holding),
  'lvq-pg-stock-holdings-not-saved': () => load().then((m) => m.notSaved),
};

/**
 * Declaration merging: a name added to either map above joins the shared types by itself.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors see the shares that they hold, and what these are worth in any currency. */
export const stockHoldings = defineDomain({
  name: 'stock-holdings',
  providers,
  pages,
  links: { LVQ_STOCKSERVICES_STOCKHOLDINGS: ['LVQ_STOCKSERVICES_STOCKHOLDINGS'] },
});
