/** For the home of investors. */
export { ViewWatchlist } from './parts/view-watchlist';
