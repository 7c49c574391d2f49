/** The shops in which the customer pays with a card. */
import type { ServiceCall } from './answer';
import { purchasesWith } from './books/debit-earnings';
import type { Card } from './books/records';
import { transactionsOf } from './ledger';

/** Those in which he has paid at least so often, by name. A debit card keeps them when it draws on another account. */
export function shopsPaidBy(card: Card, atLeast: number, call: ServiceCall): readonly string[] {
  const purchases: readonly { readonly counterpart: string }[] =
    'account' in card
      ? purchasesWith(card)
      : transactionsOf(call.customer.books, card, call.market).filter(
          ({ tranType }) => tranType === 'Purchases',
        );
  const shops = purchases.map(({ counterpart }) => counterpart);
  return [...new Set(shops)].filter((shop) => shops.filter((one) => one === shop).length >= atLeast).sort();
}
