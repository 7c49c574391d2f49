/*
 * Answers the portfolio form with the stocks of one account, narrowed to the market that the form
 * names. Quantities and worth leave as text, and the worth is reckoned anew on each call from
 * quantity and last price.
 */
import type { Answers, FormCall } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { changeOf, marketCalled, sellableIn, stocksIn } from '#stand-ins/bank/books/stocks';

/**
 * 200 shares at 1.5 have a worth of 300, which `decimalText` writes for the currency of the stock.
 * An account without stocks on that market gets an empty list.
 */
function list({ customer: { books }, fields }: FormCall) {
  const account = books.account(fields['accountUuid']);
  const wanted = marketCalled(fields['marketName']);
  return {
    portfolioDetailsList: stocksIn(books, account)
      .filter(({ market }) => market === wanted)
      .map((stock) => ({
        stockName: stock.name,
        stockCode: stock.code,
        stockCurrency: stock.currency,
        quantity: stock.quantity.toFixed(),
        sellableQty: sellableIn(books, account, stock).toFixed(),
        lastPrice: stock.price,
        change: changeOf(stock),
        worth: decimalText(stock.quantity.times(stock.price), stock.currency),
      })),
  };
}

/** The shares that a customer has. */
export const holdings: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Shares you hold',
      key: 'EBRK_MyPortfolioHoldings',
      isLegacy: true,
      shows: 'My Portfolio Holdings',
    },
  ],
  forms: { 'ebrkPortfolio/ktro_common_noForm': { getPortfolio: list } },
  pages: { ebrkPortfolio: { action: 'EBRK/portfolio/flow.action' } },
};
