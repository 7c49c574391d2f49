/*
 * Registers this domain's providers, pages and link with the app. Both maps hold functions that
 * import a module when called, so defining the domain loads none of that code. The same maps
 * supply the types by which provider names and page ids are known, and the link leads to the
 * dashboard.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  FundWatchlists: () => import('./lists-provider').then((m) => m.FundWatchlistsFdm),
  ListedFunds: () => import('./funds-provider').then((m) => m.ListedFundsFdm),
  FundBookmark: () => import('./bookmark-provider').then((m) => m.FundBookmarkFdm),
  FundAddition: () => import('./addition-provider').then((m) => m.FundAdditionFdm),
};

/**
 * Pages from one module share a loader. The module is evaluated once, so its second page needs no
 * further download.
 */
const loadLists = () => import('./lists-pages');
const loadFunds = () => import('./funds-pages');
const loadAddition = () => import('./addition-pages');
const loadBookmark = () => import('./bookmark-pages');

/**
 * The page files pass these ids to open and replace, so an id has to change in both places. An id
 * doesn't reveal its module: "notavailable" comes from the addition pages, while "unavailable" and
 * "failed" come from the list pages.
 */
const pages = {
  'lvq-pg-mf-watchlist-300': () => loadLists().then((m) => m.dashboard),
  'lvq-pg-mf-watchlist-unavailable': () => loadLists().then((m) => m.unavailable),
  'lvq-pg-mf-watchlist-failed': () => loadLists().then((m) => m.notChanged),
  'lvq-pg-mf-watchlist-notavailable': () => loadAddition().then((m) => m.outOfReach),
  'lvq-pg-mf-watchlist-100': () => loadLists().then((m) => m.creation),
  'lvq-pg-mf-watchlist-400': () => loadFunds().then((m) => m.list),
  'lvq-pg-mf-lasttraded-100': () => loadFunds().then((m) => m.lastTraded),
  'lvq-pg-mf-watchlist-period': () => loadFunds().then((m) => m.period),
  'lvq-pg-mf-watchlist-order': () => loadFunds().then((m) => m.order),
  'lvq-pg-mf-watchlist-450': () => loadFunds().then((m) => m.removal),
  'lvq-pg-mf-watchlist-455': () => loadFunds().then((m) => m.removalQuestion),
  'lvq-pg-mf-watchlist-350': () => loadLists().then((m) => m.deletion),
  'lvq-pg-mf-watchlist-355': () => loadLists().then((m) => m.deletionQuestion),
  'lvq-pg-mf-watchlist-200': () => loadAddition().then((m) => m.addFunds),
  'lvq-pg-mf-watchlist-rankedfunds-200-shareclass': () => loadAddition().then((m) => m.shareClasses),
  'lvq-pg-mf-watchlist-topseller': () => loadAddition().then((m) => m.topSellers),
  'lvq-pg-mf-watchlist-500': () => loadBookmark().then((m) => m.addRemove),
  'lvq-pg-mf-watchlist-090': () => loadBookmark().then((m) => m.full),
};

/**
 * Interface merging adds these keys to the shared types. It relies on the inferred types of the
 * two maps; a wide annotation such as a plain record would lose the single names.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Customers keep an eye on funds, in lists of their own and among those that they have traded. */
export const fundWatchlists = defineDomain({
  name: 'fund-watchlists',
  providers,
  pages,
  links: { LUMORA_FUNDWATCHLISTS: ['lvq-pg-mf-watchlist-300'] },
});
