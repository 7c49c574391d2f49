/*
 * Answers the legacy pages for shares out of the customer's books. The landing answer gives the
 * page its accounts, markets, order statuses and news categories. The page then sends an account,
 * a market or a watch list back by its id, and the two other handlers look that up again in the
 * books. Nothing is kept between the calls, so an id that has gone stale in the meantime has to be
 * dealt with on arrival.
 */
import Big from 'big.js';
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { settlementAccounts } from '#stand-ins/bank/books/cash-accounts';
import { categories } from '#stand-ins/bank/books/market-news';
import { watchlistsOf } from '#stand-ins/bank/books/stock-watchlists';
import { changeOf, homeFirst, marketNames, marketsOf, stocks, stocksIn } from '#stand-ins/bank/books/stocks';
import { labelOf } from '#stand-ins/bank/profile';
import { describePayer } from '#stand-ins/bank/stock-rows';

/**
 * Keeps the ids it is given and lets homeFirst order them by the market of the call, so the whole
 * list and the list of one account follow the same order.
 */
const describeMarkets = ({ market }: FormCall, marketIds: readonly string[]) =>
  homeFirst(market.name, marketIds).map((marketId) => ({ marketId, marketName: marketNames[marketId] }));

/**
 * The keys go out as values and come back from the page, the texts are only shown. The list
 * follows the order in which they stand here.
 */
const statuses = {
  ALL: 'All',
  PENDING: 'Open',
  EXECUTED: 'Done',
  CANCELLED: 'Cancelled',
  EXPIRED: 'Expired',
};

function landing(call: FormCall) {
  const { books } = call.customer;
  // One that still waits for its owner's tax form trades nowhere.
  const accounts = books.accounts('investment').filter((account) => marketsOf(account).length > 0);
  return {
    securityAccountList: accounts.map((account) => ({
      acctUuid: account.id,
      acctNumber: labelOf(account),
      marketList: describeMarkets(call, marketsOf(account)),
    })),
    marketList: describeMarkets(call, Object.keys(marketNames)),
    orderStatusList: Object.entries(statuses).map(([orderStatusValue, orderStatusName]) => ({
      orderStatusValue,
      orderStatusName,
    })),
    ebrkMarketNewsCategoryList: categories,
  };
}

function accountInfo(call: FormCall) {
  const { books } = call.customer;
  const account = books.account(call.fields['accountUuid']);
  // The worth is summed for each market in one currency, that of the first share held there, so
  // the shares of one market must share a currency. 100 shares at 12.5 and 10 at 30 make 1550.
  return {
    worthList: marketsOf(account).flatMap((market) => {
      const held = stocksIn(books, account).filter((stock) => stock.market === market);
      // With nothing held in a market, its currency comes from any stock traded there, and the
      // market is listed with a worth of 0. A market without any stock has no currency to show and
      // is left out.
      const [{ currency } = stocks.find((stock) => stock.market === market) ?? {}] = held;
      if (!currency) return [];
      const worth = held.reduce((sum, { quantity, price }) => sum.plus(quantity.times(price)), new Big(0));
      return [{ marketName: marketNames[market], worth: decimalText(worth, currency), currency }];
    }),
    settlementAccountList: settlementAccounts(call).map((cash) => describePayer(call, cash)),
  };
}

/** One of the customer's lists, or all: what stands on several shows once. */
function watchList({ customer: { books }, fields }: FormCall) {
  // The default list is dropped before anything else, so it is neither offered by name nor do its
  // stocks count when all lists are shown.
  const lists = watchlistsOf(books).filter(({ isDefault }) => !isDefault);
  // It may be gone since he chose it.
  const chosen = lists.find(({ id }) => id === fields['watchListId']);
  // The set compares the stock objects themselves, not their codes: a stock shows once because the
  // lists hold the same object. When the chosen list is not found, all lists are joined and
  // watchListId stays undefined.
  const watched = new Set((chosen ? [chosen] : lists).flatMap((list) => list.stocks));
  return {
    watchLists: lists.map(({ id, name }) => ({ watchListId: id, watchListName: name })),
    watchListId: chosen?.id,
    stockDetailsList: [...watched]
      .filter(({ market }) => market === fields['marketId'])
      .map((stock) => ({
        stockName: stock.name,
        stockCode: stock.code,
        stockCurrency: stock.currency,
        lastPrice: stock.price,
        change: changeOf(stock),
      })),
  };
}

/** Shares: the accounts, the markets and what is traded there. */
export const brokerage: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Securities accounts',
      key: 'EBRK_AccountInformation',
      isLegacy: true,
      shows: 'Account Information',
    },
    { group: 'Wealth', label: 'Watch list', key: 'EBRK_Watchlist', isLegacy: true, shows: 'Watchlist' },
  ],
  forms: {
    'ebrkLanding/ktro_ebrk_landing': { '': landing },
    'ebrkLanding/ktro_common_noForm': { getAccountInfo: accountInfo, getWatchList: watchList },
  },
  pages: { ebrkLanding: { action: 'EBRK/landing/flow.action' } },
};
