import type { ServiceCall } from './answer';
import type { Account } from './books/records';
import { Refusal } from './refusal';

/** The credit card that a call is about. */
export function creditCardIn({ customer, body }: ServiceCall): Account {
  const card = customer.books.account(body['cardId']);
  if (card.kind !== 'card') throw new Refusal('NO_CARD', 'This is no credit card.', { status: 400 });
  return card;
}
