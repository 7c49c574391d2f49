/*
 * Keeps a customer’s fund watchlists and lists the funds he last ordered. Each set of books has
 * one remembered object whose lists array is replaced at each change, with the list just changed
 * or created in front. Requests name a list by its name, which find resolves to the List object
 * itself; change and drop then recognise it by identity. The last traded funds come from the
 * orders in the books and don’t touch the lists.
 */
import * as v from 'valibot';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import type { Books } from '#stand-ins/bank/books/books';
import { fundAccountsOf, fundOrdersIn } from '#stand-ins/bank/books/fund-orders';
import { type Fund, fundOf } from '#stand-ins/bank/books/funds';
import { hadInvested } from '#stand-ins/bank/books/investment-history';
import { rowOf } from '#stand-ins/bank/fund-rows';
import { Refusal } from '#stand-ins/bank/refusal';
import { remember } from '#stand-ins/bank/sessions';

/**
 * The name is fixed once a list exists, while funds is swapped for a new array and never altered
 * in place.
 */
interface List {
  readonly name: string;
  /** The latest first. */
  funds: readonly Fund[];
}

/**
 * The refusal in create spells this number out as “five”, so the two have to change together.
 */
const mostLists = 5;
const mostFunds = 10;

/** Those changed last come first. Who has long invested has begun one. */
const listsOf = remember((books: Books): { lists: readonly List[] } => ({
  lists: hadInvested(books) ? [{ name: 'For later', funds: [fundOf('WTEC')] }] : [],
}));

/**
 * Trimming comes first, so a name of blanks only is refused as empty, and the 30 characters are
 * counted without outer blanks.
 */
const name = v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(30));
const named = v.object({ watchListName: name });
const withFund = v.object({ watchListName: name, fundCode: v.string() });
const withFunds = v.object({ watchListName: name, fundCodes: v.pipe(v.array(v.string()), v.nonEmpty()) });

/**
 * Ignores case, so “Income” and “INCOME” are the same list, both when looking one up and when
 * checking that a new name is free.
 */
const isNamed = (wanted: string) => (list: List) => list.name.toLowerCase() === wanted.toLowerCase();

function find({ customer: { books } }: ServiceCall, wanted: string): List {
  const list = listsOf(books).lists.find(isNamed(wanted));
  if (!list) throw new Refusal('NO_SUCH_LIST', 'This watchlist is gone.');
  return list;
}

/**
 * The list must be the object that find returned: a copy would not be filtered out and would
 * appear twice. Changing B in [A, B, C] gives [B, A, C].
 */
function change({ customer: { books } }: ServiceCall, list: List, funds: readonly Fund[]): object {
  const known = listsOf(books);
  list.funds = funds;
  known.lists = [list, ...known.lists.filter((one) => one !== list)];
  return {};
}

function describe({ body, customer: { books } }: ServiceCall) {
  return {
    watchlists: listsOf(books).lists.map((list) => ({
      watchListName: list.name,
      totalFundCount: list.funds.length,
      fundPresentIndicator: list.funds.some(({ code }) => code === body['fundCode']),
    })),
  };
}

function create({ body, customer: { books } }: ServiceCall): object {
  const { watchListName } = v.parse(named, body);
  const known = listsOf(books);
  // Checked before the count, so a customer with five lists who repeats a name hears that it is
  // taken, not that he has too many.
  if (known.lists.some(isNamed(watchListName)))
    throw new Refusal('NAME_TAKEN', 'You have a watchlist of this name.');
  if (known.lists.length >= mostLists)
    throw new Refusal('TOO_MANY_LISTS', 'You can keep five watchlists. Please delete one first.');
  known.lists = [{ name: watchListName, funds: [] }, ...known.lists];
  return {};
}

function add(call: ServiceCall): object {
  const { watchListName, fundCode } = v.parse(withFund, call.body);
  const list = find(call, watchListName);
  const fund = fundOf(fundCode);
  // Compares objects, not codes, so it relies on fundOf returning the same object for a code. It
  // stands before the size check so that adding a fund again to a full list succeeds; the order of
  // lists then stays as it was.
  if (list.funds.includes(fund)) return {};
  if (list.funds.length >= mostFunds) throw new Refusal('LIST_FULL', 'This watchlist is full.');
  return change(call, list, [fund, ...list.funds]);
}

/**
 * Codes that aren’t on the list are passed over without a refusal, and the list moves to the front
 * even if nothing was removed.
 */
function take(call: ServiceCall): object {
  const { watchListName, fundCodes } = v.parse(withFunds, call.body);
  const list = find(call, watchListName);
  return change(
    call,
    list,
    list.funds.filter(({ code }) => !fundCodes.includes(code)),
  );
}

function drop(call: ServiceCall): object {
  const { watchListName } = v.parse(named, call.body);
  const list = find(call, watchListName);
  const known = listsOf(call.customer.books);
  known.lists = known.lists.filter((one) => one !== list);
  return {};
}

/** Each fund once, the latest order first. */
function traded({ query, customer: { books } }: ServiceCall) {
  const wanted = query.get('relationshipId');
  // Without a relationshipId, the orders of all relationships count. They are sorted before
  // duplicates go, because a Set keeps the first of each: orders for A, B, A, latest first, give
  // A, B. Comparing dates as text needs days whose text order is their time order.
  const orders = books.relationships
    .filter(({ id }) => !wanted || id === wanted)
    .flatMap((relationship) => fundAccountsOf(books, relationship))
    .flatMap((account) => fundOrdersIn(books, account))
    .filter(({ status }) => status !== 'CANCELLED')
    .toSorted((one, other) => other.date.localeCompare(one.date));
  return { funds: [...new Set(orders.map(({ fund }) => fund))].map(rowOf) };
}

/** Customers keep an eye on funds. */
export const fundWatchlists: Answers = {
  rules: { featureRules: { isWatchlistEnabled: true, isMMFWatchlistEnabled: true, lastTradedFund: true } },
  markets: { SG: { featureRules: { is1MOptionWLEnabled: true } } },
  ways: [
    {
      group: 'Wealth',
      label: 'Fund watchlists',
      key: 'LUMORA_FUNDWATCHLISTS',
      shows: 'Watchlists',
      markets: ['RU', 'SG'],
    },
    {
      group: 'Wealth',
      label: 'Fund watchlists',
      key: 'LUMORA_FUNDWATCHLISTS',
      taps: ['I have read this'],
      shows: 'Watchlists',
      leave: ['Back', 'Back'],
      markets: ['HK'],
    },
  ],
  services: {
    'mutualFundWatchlist/list': describe,
    'mutualFundWatchlist/funds': (call) => ({
      funds: find(call, v.parse(named, call.body).watchListName).funds.map(rowOf),
    }),
    'mutualFundWatchlist/create': create,
    'mutualFundWatchlist/delete': drop,
    'mutualFundWatchlist/addFund': add,
    'mutualFundWatchlist/removeFunds': take,
    'mutualFundWatchlist/lastTraded': traded,
  },
};
