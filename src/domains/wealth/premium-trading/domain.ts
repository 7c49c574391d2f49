/*
 * Registers the providers, pages and links of premium trading as one domain. Providers and pages
 * are given as functions that import their module when called, so defining the domain loads none
 * of them. The types of both maps are merged into the shared names, and each link leads to one
 * page of the map.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';

/**
 * The keys are the names that pages hand to provider(): provider('TqnOrders') in the pages of the
 * orders stands for TqnOrdersFdm. Whoever renames a key has to change those calls, too.
 */
const providers = {
  // import() gives the whole module, so then() picks the class out of it. A class that gets
  // another name has to be renamed here as well.
  TqnTrade: () => import('./trade-provider').then((m) => m.TqnTradeFdm),
  TqnAgreement: () => import('./agreement-provider').then((m) => m.TqnAgreementFdm),
  TqnReview: () => import('./review-provider').then((m) => m.TqnReviewFdm),
  TqnSearch: () => import('./search-provider').then((m) => m.TqnSearchFdm),
  TqnOrders: () => import('./orders-provider').then((m) => m.TqnOrdersFdm),
  TqnPlacedOrder: () => import('./placed-order-provider').then((m) => m.TqnPlacedOrderFdm),
  TqnWatchlist: () => import('./watchlist-provider').then((m) => m.TqnWatchlistFdm),
  TqnWatchedShares: () => import('./watched-provider').then((m) => m.TqnWatchedSharesFdm),
  TqnBookmark: () => import('./bookmark-provider').then((m) => m.TqnBookmarkFdm),
};

/**
 * Pages out of one module share its loader. Once a module has been loaded, a further import()
 * gives the same one again, so going from the order to its review doesn't fetch the pages twice.
 */
const loadTrade = () => import('./trade-pages');
const loadOrders = () => import('./orders-pages');
const loadPlacedOrder = () => import('./placed-order-pages');
const loadWatchlists = () => import('./watchlist-pages');
/**
 * Pages about the shares on a list come from here, and so does the page of a full list, though its
 * name stands among those of the watchlists.
 */
const loadWatched = () => import('./watched-pages');

/**
 * The keys are the names that open() takes, and the right side picks the export that describes the
 * page. The names of exports are unique within their module only: `list` is the page of the orders
 * in one and that of a watchlist in another, so the loader matters as much as the export.
 */
const pages = {
  'lvq-pg-tqn-consent-220': () => loadTrade().then((m) => m.onlineTrading),
  'lvq-pg-tqn-consent-230': () => loadTrade().then((m) => m.marketData),
  'lvq-pg-tqn-consent-300': () => loadTrade().then((m) => m.agreed),
  'lvq-pg-tqn-tradenow': () => loadTrade().then((m) => m.order),
  'lvq-pg-tqn-no-account': () => loadTrade().then((m) => m.noAccount),
  'lvq-pg-tqn-unavailable': () => loadTrade().then((m) => m.unavailable),
  'lvq-pg-tqn-error': () => loadTrade().then((m) => m.error),
  'lvq-pg-tqn-search': () => loadTrade().then((m) => m.search),
  'lvq-pg-tqn-browse': () => loadTrade().then((m) => m.browse),
  'lvq-pg-tqn-key-stats': () => loadTrade().then((m) => m.keyStatistics),
  'lvq-pg-tqn-types': () => loadTrade().then((m) => m.types),
  'lvq-pg-tqn-calendar': () => loadTrade().then((m) => m.calendar),
  'lvq-pg-tqn-groups': () => loadTrade().then((m) => m.groups),
  'lvq-pg-tqn-estimate': () => loadTrade().then((m) => m.estimate),
  'lvq-pg-tqn-review': () => loadTrade().then((m) => m.review),
  'lvq-pg-stockservice-tradenow-preconfirm-001': () => loadTrade().then((m) => m.reviewed),
  'lvq-pg-tqn-placed': () => loadTrade().then((m) => m.placed),

  'lvq-pg-tqn-orders': () => loadOrders().then((m) => m.list),
  'lvq-pg-tqn-filter': () => loadOrders().then((m) => m.filter),
  'lvq-pg-tqn-order-days': () => loadOrders().then((m) => m.days),
  'lvq-pg-tqn-order': () => loadPlacedOrder().then((m) => m.order),
  'lvq-pg-tqn-breakdown': () => loadPlacedOrder().then((m) => m.breakdown),
  'lvq-pg-tqn-summary': () => loadPlacedOrder().then((m) => m.summary),
  'lvq-pg-tqn-modify': () => loadPlacedOrder().then((m) => m.modify),
  'lvq-pg-tqn-modify-review': () => loadPlacedOrder().then((m) => m.modifyReview),
  'lvq-pg-tqn-modified': () => loadPlacedOrder().then((m) => m.modified),
  'lvq-pg-tqn-cancel': () => loadPlacedOrder().then((m) => m.cancel),
  'lvq-pg-tqn-cancelled': () => loadPlacedOrder().then((m) => m.cancelled),

  'lvq-pg-tqn-watchlists': () => loadWatchlists().then((m) => m.landing),
  'lvq-pg-tqn-watchlist-new': () => loadWatchlists().then((m) => m.creation),
  'lvq-pg-tqn-watchlist-limit': () => loadWatchlists().then((m) => m.limit),
  'lvq-pg-tqn-watchlist': () => loadWatched().then((m) => m.list),
  'lvq-pg-tqn-last-traded': () => loadWatched().then((m) => m.lastTraded),
  'lvq-pg-tqn-last-traded-info': () => loadWatched().then((m) => m.aboutLastTraded),
  'lvq-pg-tqn-watchlist-sort': () => loadWatched().then((m) => m.sort),
  'lvq-pg-tqn-watchlist-addition': () => loadWatched().then((m) => m.shares),
  'lvq-pg-tqn-watchlist-options': () => loadWatched().then((m) => m.options),
  'lvq-pg-tqn-watchlist-symbols': () => loadWatched().then((m) => m.symbols),
  'lvq-pg-tqn-watchlist-name': () => loadWatchlists().then((m) => m.newName),
  'lvq-pg-tqn-watchlist-deletion': () => loadWatchlists().then((m) => m.deletion),
  'lvq-pg-tqn-watchlist-choice': () => loadWatchlists().then((m) => m.takers),
  'lvq-pg-tqn-watchlist-full': () => loadWatched().then((m) => m.full),
};

/**
 * Both interfaces grow by declaration merging, from the maps themselves. A new entry above is
 * thereby known to the types without a second list to keep in step; at run time this does nothing.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Premium clients, whose app is another, trade in shares in a way of their own. */
export const premiumTrading = defineDomain({
  name: 'premium-trading',
  providers,
  pages,
  links: {
    LUMORA_TQN_TRADENOW: ['lvq-pg-tqn-tradenow'],
    LUMORA_TQN_SEARCH: ['lvq-pg-tqn-browse'],
    LUMORA_TQN_TRADESTATUS: ['lvq-pg-tqn-orders'],
    LUMORA_TQN_WATCHLIST: ['lvq-pg-tqn-watchlists'],
  },
});
