import type { Answers, FormStep } from '#stand-ins/bank/answer';
import { decimalText } from '#stand-ins/bank/books/amounts';
import { changeOf, sellableIn, stocksIn } from '#stand-ins/bank/books/stocks';
import { stepsBy } from '#stand-ins/bank/steps';

const list: FormStep = ({ customer: { books }, fields }) => {
  const account = books.account(fields['accountUuid']);
  return {
    portfolioDetailsList: stocksIn(books, account)
      .filter(({ market }) => market === fields['marketId'])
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
};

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
  pages: {
    ebrkPortfolio: { action: 'EBRK/portfolio/flow.action', step: stepsBy({ getPortfolio: list }) },
  },
};
