/** The shops in which the customer pays with a card. */
import type { ServiceCall } from './answer';
import type { Card } from './books/records';
import { transactionsOf } from './ledger';

/** Those in which he has paid at least so often, by name. */
export function shopsPaidBy(card: Card, atLeast: number, call: ServiceCall): readonly string[] {
  const account = 'account' in card ? card.account : card;
  const shops = transactionsOf(call.customer.books, account, call.market)
    .filter(({ tranType }) => tranType === 'Purchases')
    .map(({ counterpart }) => counterpart);
  return [...new Set(shops)].filter((shop) => shops.filter((one) => one === shop).length >= atLeast).sort();
}
