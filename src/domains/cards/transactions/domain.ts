/*
 * Registers a single lazily loaded route behind the signedOn guard, with the link code CARDTXN in
 * its route data.
 */
import { defineDomain } from '#core/domains/domain';
import { signedOn } from '#core/sign-on/signed-on';

/** What was paid with a card. */
export const cardTransactions = defineDomain({
  name: 'card-transactions',
  routes: [
    {
      path: 'postlogin/transactions',
      data: { link: 'CARDTXN' },
      canActivate: [signedOn],
      // The import runs when the route is first activated, so the page's code stays out of the
      // bundle that registers it.
      loadComponent: () => import('./transactions-page').then((screen) => screen.TransactionsPage),
    },
  ],
});
