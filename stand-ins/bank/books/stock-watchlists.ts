/** Which shares customers keep an eye on. */
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type Books, notYours } from './books';
import { hadInvested } from './investment-history';
import { ordersIn, type Stock, stockOf } from './stocks';

export interface Watchlist {
  readonly id: string;
  name: string;
  /** The latest first. */
  stocks: readonly Stock[];
  /** Kept by the bank: what he has traded last. */
  readonly isDefault?: true;
}

/**
 * Letters are counted once the blanks around a name are gone.
 */
export const most = { lists: 10, stocks: 50, letters: 20 };

/** Investors have begun two. */
const own = remember((books: Books): Watchlist[] =>
  hadInvested(books)
    ? [
        { id: books.newId(), name: 'Power', stocks: ['NWND', 'SUNF', 'CLNP'].map((code) => stockOf(code)) },
        { id: books.newId(), name: 'Harbour', stocks: ['00721', 'MQH'].map((code) => stockOf(code)) },
      ]
    : [],
);

/**
 * Worked out anew from the orders at each call, so nothing has to be updated after a trade. Orders
 * count by the day they were placed; those of one day keep the order of `ordersIn`, since the sort
 * is stable.
 */
function lastTraded(books: Books): readonly Stock[] {
  const traded = books
    .accounts('investment')
    .flatMap((account) => ordersIn(books, account))
    .filter(({ status }) => status === 'EXECUTED')
    .toSorted((one, other) => other.date.localeCompare(one.date));
  // Orders can carry copies of a share, which a set would take for different ones. `stockOf` gives
  // the same object for the same code, so each share stays once, at its latest trade.
  return [...new Set(traded.map(({ stock }) => stockOf(stock.code)))].slice(0, 10);
}

export const watchlistsOf = (books: Books): readonly Watchlist[] => [
  { id: 'LAST_TRADED', name: 'Last traded', stocks: lastTraded(books), isDefault: true },
  ...own(books),
];

/** By its id, or by its name: customers have no two lists of the same name. */
const isMeant =
  (asked: unknown) =>
  ({ id, name }: Watchlist): boolean =>
    id === asked || name === asked;

export function watchlistOf(books: Books, id: unknown): Watchlist {
  const list = watchlistsOf(books).find(isMeant(id));
  if (!list) throw notYours();
  return list;
}

/**
 * Looks only among his own lists, so the id "LAST_TRADED" is refused here, though `watchlistOf`
 * finds it.
 */
function ownOf(books: Books, id: unknown): Watchlist {
  const list = own(books).find(isMeant(id));
  if (!list) throw new Refusal('NO_SUCH_LIST', 'This watchlist is gone.');
  return list;
}

/**
 * Gives back the trimmed name, which is the one to store. `besides` is the list that gets the
 * name: without it, "Power" could not become "power", as case makes no difference between names.
 */
function checkName(books: Books, name: string, besides?: Watchlist): string {
  const wanted = name.trim();
  if (!/^[\p{L}\p{N} ]+$/u.test(wanted) || wanted.length > most.letters)
    throw new Refusal('BAD_NAME', `Please use up to ${most.letters} letters, digits and blanks.`);
  const isTaken = own(books).some(
    (one) => one !== besides && one.name.toLowerCase() === wanted.toLowerCase(),
  );
  if (isTaken) throw new Refusal('NAME_TAKEN', 'You have a watchlist of this name.');
  return wanted;
}

export function createWatchlist(books: Books, name: string, codes: readonly string[]): Watchlist {
  const wanted = checkName(books, name);
  if (own(books).length >= most.lists)
    throw new Refusal('TOO_MANY_LISTS', `You can keep ${most.lists} watchlists. Please delete one first.`);
  const list: Watchlist = { id: books.newId(), name: wanted, stocks: [] };
  // It has to be among his own before the shares are added, because `changeWatchlist` looks it up
  // by its id.
  own(books).unshift(list);
  changeWatchlist(books, list.id, { add: codes });
  return list;
}

export function renameWatchlist(books: Books, id: unknown, name: string): void {
  const list = ownOf(books, id);
  list.name = checkName(books, name, list);
}

export function changeWatchlist(
  books: Books,
  id: unknown,
  { add = [], remove = [] }: { readonly add?: readonly string[]; readonly remove?: readonly string[] },
): void {
  const list = ownOf(books, id);
  // What is added leaves its old place and comes first: SUNF added to NWND, SUNF, CLNP gives SUNF,
  // NWND, CLNP. A code that is both added and removed stays in.
  const kept = list.stocks.filter(({ code }) => !remove.includes(code) && !add.includes(code));
  const stocks = [...add.map((code) => stockOf(code)), ...kept];
  // Checked on the new shares before they are stored, so a refusal leaves the list as it was.
  if (stocks.length > most.stocks)
    throw new Refusal('LIST_FULL', `A watchlist holds ${most.stocks} shares at most.`);
  list.stocks = stocks;
}

export function deleteWatchlist(books: Books, id: unknown): void {
  // `ownOf` refuses an unknown id before anything is cut out. An index of -1 would remove the last
  // list instead.
  own(books).splice(own(books).indexOf(ownOf(books, id)), 1);
}
