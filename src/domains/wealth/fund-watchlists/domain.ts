import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

const providers = {
  FundWatchlists: () => import('./provider').then((m) => m.FundWatchlistsFdm),
  FundAddition: () => import('./addition-provider').then((m) => m.FundAdditionFdm),
};
const pages = {
  'lvq-pg-mf-watchlist-300': () => import('./pages').then((m) => m.dashboard),
  'lvq-pg-mf-watchlist-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-mf-watchlist-failed': () => import('./pages').then((m) => m.notChanged),
  'lvq-pg-mf-watchlist-notavailable': () => import('./pages').then((m) => m.outOfReach),
  'lvq-pg-mf-watchlist-100': () => import('./pages').then((m) => m.creation),
  'lvq-pg-mf-watchlist-400': () => import('./pages').then((m) => m.list),
  'lvq-pg-mf-lasttraded-100': () => import('./pages').then((m) => m.lastTraded),
  'lvq-pg-mf-watchlist-period': () => import('./pages').then((m) => m.period),
  'lvq-pg-mf-watchlist-order': () => import('./pages').then((m) => m.order),
  'lvq-pg-mf-watchlist-450': () => import('./pages').then((m) => m.removal),
  'lvq-pg-mf-watchlist-455': () => import('./pages').then((m) => m.removalQuestion),
  'lvq-pg-mf-watchlist-350': () => import('./pages').then((m) => m.deletion),
  'lvq-pg-mf-watchlist-355': () => import('./pages').then((m) => m.deletionQuestion),
  'lvq-pg-mf-watchlist-200': () => import('./pages').then((m) => m.addFunds),
  'lvq-pg-mf-watchlist-rankedfunds-200-shareclass': () => import('./pages').then((m) => m.shareClasses),
  'lvq-pg-mf-watchlist-topseller': () => import('./pages').then((m) => m.topSellers),
  'lvq-pg-mf-watchlist-500': () => import('./pages').then((m) => m.addRemove),
  'lvq-pg-mf-watchlist-090': () => import('./pages').then((m) => m.full),
};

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
