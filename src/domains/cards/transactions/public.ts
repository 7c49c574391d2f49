/** The dashboard's list of the current card's transactions. */
export const loadTransactionsWidget = () =>
  import('./transactions-widget').then((part) => part.TransactionsWidget);

export { transactionsRoute } from './route';
