/** The cards that calls are about, and those that can pay. */
import type { Call, ServiceCall } from './answer';
import { isInUse } from './books/books';
import type { Account, DebitCard, Status } from './books/records';
import { Refusal } from './refusal';

/** The customer's credit cards, also while he has locked them. */
export const cardsInUse = ({ customer }: Pick<Call, 'customer'>): readonly Account[] =>
  customer.books.accounts('card').filter(isInUse);

/** Those that can pay. */
export const payingCards = (call: Pick<Call, 'customer'>): readonly Account[] =>
  cardsInUse(call).filter(({ status }) => status === 'active');

/** The credit card that a call is about. */
export function creditCardIn({ customer, body }: ServiceCall): Account {
  const card = customer.books.account(body['cardId']);
  if (card.kind !== 'card') throw new Refusal('NO_CARD', 'This is no credit card.', { status: 400 });
  return card;
}

/** The credit card that a call is about, where only one that is in use will do. */
export function cardInUse(call: ServiceCall): Account {
  const card = creditCardIn(call);
  if (!isInUse(card)) throw notInUse();
  return card;
}

export function debitCardInUse({ customer, body }: ServiceCall): DebitCard {
  const card = customer.books.debitCard(body['cardId']);
  if (card.status !== 'active') throw notInUse();
  return card;
}

export const notInUse = () => new Refusal('NOT_ACTIVE', 'This card is locked, or not active yet.');

export const hasChanged = () =>
  new Refusal('WRONG_STATUS', 'Your card has changed in the meantime. Please have a look at it.');

/** Takes the card that a call names from one state to another, unless it has left the first by now. */
export const statusChange =
  (cardIn: (call: ServiceCall) => { status: Status }) =>
  (from: Status, to: Status) =>
  (call: ServiceCall) => {
    const card = cardIn(call);
    if (card.status === 'dormant') throw notInUse();
    if (card.status !== from) throw hasChanged();
    card.status = to;
    return {};
  };
