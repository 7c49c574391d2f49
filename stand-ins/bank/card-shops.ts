/** The shops in which the customer pays with a card. */
import type { ServiceCall } from './answer';
import type { Account, DebitCard } from './books/records';
import { accountWithDetails, transactionsOf } from './ledger';

/** Whatever the call names: a debit card, or a credit card, which is an account of its own. */
export const cardOf = ({ customer: { books }, body }: ServiceCall): DebitCard | Account =>
  books.debitCards.find(({ id }) => id === body['cardId']) ?? accountWithDetails(books, body['cardId']);

/** Those in which he has paid at least so often, by name. */
export function shopsPaidBy(
  card: DebitCard | Account,
  atLeast: number,
  call: ServiceCall,
): readonly string[] {
  const account = 'account' in card ? card.account : card;
  const shops = transactionsOf(call.customer.books, account, call.market)
    .filter(({ tranType }) => tranType === 'Purchases')
    .map(({ counterpart }) => counterpart);
  return [...new Set(shops)].filter((shop) => shops.filter((one) => one === shop).length >= atLeast).sort();
}
