/*
 * Registers the stock watchlists with the app: their routes, data providers, pages and links.
 * Screens, providers and pages are given as functions around a dynamic import, so their modules
 * load when one of these functions is called and not with this registration. The route guards and
 * the paths come from the same road module, which also holds the state that the screens share. The
 * page keys are the names by which pages open one another, and the links lead to some of them.
 */
import { defineDomain } from '#core/domains/domain';
import type { Loaded } from '#core/domains/names';
import { signedOn } from '#core/sign-on/signed-on';
import { steps, watchRoad } from './road';

/**
 * The keys are the names that `provider(...)` is given in the pages, so a key and its uses have to
 * change together.
 */
const providers = {
  StockWatchlist: () => import('./provider').then((m) => m.StockWatchlistFdm),
  StockAddition: () => import('./addition-provider').then((m) => m.StockAdditionFdm),
};
/**
 * These three names lead to one landing page, which itself tells apart whether there are lists.
 * The keys have to match the strings given to `open` and `replace`.
 */
const pages = {
  LVQ_STOCKSERVICES_WATCHLISTS: () => import('./pages').then((m) => m.landing),
  LVQ_STOCKSERVICES_WATCHLISTSLISTS: () => import('./pages').then((m) => m.landing),
  LVQ_STOCKSERVICES_WATCHLISTSEMPTY: () => import('./pages').then((m) => m.landing),
  'lvq-pg-stock-watchlist-unavailable': () => import('./pages').then((m) => m.unavailable),
  'lvq-pg-stock-watchlist-failed': () => import('./pages').then((m) => m.notChanged),
  'lvq-pg-stock-watchlist': () => import('./pages').then((m) => m.list),
  'lvq-pg-stock-watchlist-order': () => import('./pages').then((m) => m.order),
  'lvq-pg-stock-watchlist-options': () => import('./pages').then((m) => m.options),
  'lvq-pg-stock-watchlist-editing': () => import('./pages').then((m) => m.editStocks),
  'lvq-pg-stock-watchlist-name': () => import('./pages').then((m) => m.newName),
  'lvq-pg-stock-watchlist-deletion': () => import('./pages').then((m) => m.deletion),
  'lvq-pg-stock-watchlist-choice': () => import('./pages').then((m) => m.listChoice),
  'lvq-pg-stock-watchlist-full': () => import('./pages').then((m) => m.full),
  'lvq-pg-stock-watchlist-new': () => import('./addition-pages').then((m) => m.creation),
  'lvq-pg-stock-watchlist-created': () => import('./addition-pages').then((m) => m.created),
  'lvq-pg-stock-watchlist-limit': () => import('./addition-pages').then((m) => m.limit),
  'lvq-pg-stock-watchlist-addition': () => import('./addition-pages').then((m) => m.addStocks),
  'lvq-pg-stock-watchlist-picked': () => import('./addition-pages').then((m) => m.picked),
  'lvq-pg-stock-watchlist-ranking': () => import('./addition-pages').then((m) => m.ranking),
};

/**
 * Merges the keys of both tables into the shared interfaces. As the types are taken from the
 * tables with `typeof`, a new entry above needs no second entry here.
 */
declare module '#core/domains/names' {
  interface Providers extends Loaded<typeof providers> {}
  interface Pages extends Loaded<typeof pages> {}
}

/** Investors keep an eye on shares, in lists of their own. */
export const stockWatchlists = defineDomain({
  name: 'stock-watchlists',
  routes: [
    {
      path: steps.lists,
      data: { link: 'WATCHLIST' },
      canActivate: [signedOn, watchRoad.step()],
      loadComponent: () => import('./screens/watchlists').then((screen) => screen.Watchlists),
    },
    {
      path: steps.listsForStock,
      canActivate: [signedOn, watchRoad.step()],
      // WatchedStock leads here with the share's `stockCode` and `stockMarket` in the query.
      loadComponent: () => import('./screens/lists-for-stock').then((screen) => screen.ListsForStock),
    },
    {
      path: steps.name,
      canActivate: [signedOn, watchRoad.step()],
      loadComponent: () => import('./screens/name-watchlist').then((screen) => screen.NameWatchlist),
    },
    {
      path: steps.addStocks,
      canActivate: [signedOn, watchRoad.step(({ filling }) => filling)],
      // Unlike the other steps, this one has a condition: `filling`, the list that gets the
      // shares. ViewWatchlist sets it in the road's state before it navigates here.
      loadComponent: () => import('./screens/add-stocks').then((screen) => screen.AddStocks),
    },
  ],
  providers,
  pages,
  links: {
    LUMORA_STOCKWATCHLISTS: ['LVQ_STOCKSERVICES_WATCHLISTS'],
    // Links may tell apart whether he has any.
    LVQ_STOCKSERVICES_WATCHLISTSLISTS: ['LVQ_STOCKSERVICES_WATCHLISTSLISTS'],
    LVQ_STOCKSERVICES_WATCHLISTSEMPTY: ['LVQ_STOCKSERVICES_WATCHLISTSEMPTY'],
  },
});
