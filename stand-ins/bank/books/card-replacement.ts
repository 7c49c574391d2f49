/** What becomes of cards that are lost, stolen or damaged. Credit and debit cards share these rules. */
import type Big from 'big.js';
import { today } from '#base/days';
import { Refusal } from '../refusal';
import type { Books } from './books';
import { nextNumber } from './card-print';
import { exchange } from './prices';
import type { Account, Card, SupplementaryCard } from './records';
import { supplementaryCards } from './supplementary-cards';

export type AnyCard = Card | SupplementaryCard;

export const isCredit = (card: AnyCard): card is Account => 'kind' in card;
export const isSupplementary = (card: AnyCard): card is SupplementaryCard => 'cardMember' in card;

/** A credit card, one that somebody else has on its account, or a debit card. */
export const cardWith = (books: Books, id: unknown): AnyCard =>
  supplementaryCards(books).find((one) => one.id === id) ?? books.card(id);

/** Its holder has activated the card itself. That of a lost one is worth nothing. */
export const hasPlastic = (card: AnyCard): boolean =>
  card.status !== 'inactive' && card.status !== 'blocked' && !('isOnlyNumber' in card && card.isOnlyNumber);

/** The card itself waits to be activated. Its number may pay already. */
export const isNew = (card: AnyCard): boolean => card.status !== 'blocked' && !hasPlastic(card);

/** One whose number he has locked stays so. */
export function takeIntoUse(card: Card): void {
  if (card.status === 'inactive') card.status = 'active';
  if (isCredit(card)) card.isOnlyNumber = false;
}

/** Nobody can pay with it any longer. The card to come has its number already. */
export function block(card: AnyCard): AnyCard {
  return card.status === 'blocked'
    ? card
    : Object.assign(card, { status: 'blocked', number: nextNumber(card.number) });
}

/** Another card has to be activated in its place. The account behind it pays the fee. */
export function replace(books: Books, card: AnyCard, fee: Big, currency: string): AnyCard {
  if (card.status === 'inactive')
    throw new Refusal('IS_ON_ITS_WAY', 'A new card is on its way to you already.');
  const account = isCredit(card) ? card : card.account;
  const wasLost = card.status === 'blocked';
  const number = wasLost ? card.number : nextNumber(card.number);
  if (fee.gt(0))
    books.post({
      from: account,
      to: 'Quenlo',
      amount: exchange(fee, currency, account.currency),
      description: 'Card replacement fee',
      isCharge: true,
    });
  if ('issuedOn' in card) card.issuedOn = today();
  if (isCredit(card)) Object.assign(card, { replaces: wasLost ? 'lost' : 'damaged', isOnlyNumber: false });
  return Object.assign(card, { number, status: 'inactive' });
}
