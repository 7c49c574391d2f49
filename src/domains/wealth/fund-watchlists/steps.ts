/*
 * Binds provider names and page ids to constants, so that whoever imports them need not repeat the
 * strings.
 */
import { open, provider } from '#lumora/builders';

export const lists = provider('FundWatchlists');
export const funds = provider('ListedFunds');
export const bookmark = provider('FundBookmark');
export const start = open('lvq-pg-mf-watchlist-300');
export const openList = open('lvq-pg-mf-watchlist-400');
export const notShown = open('lvq-pg-mf-watchlist-unavailable');
export const failed = open('lvq-pg-mf-watchlist-failed');
