/** The dashboard's list of the current card's transactions. */
export const loadTransactionsWidget = () =>
  import('./transactions-widget').then((part) => part.TransactionsWidget);

/** All of them, as the drawer of other dashboards has them. */
export const loadTransactionsTab = () => import('./transactions-tab').then((part) => part.TransactionsTab);

export { transactionsRoute } from './route';
