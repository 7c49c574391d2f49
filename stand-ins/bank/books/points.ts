/** The points of cards: what earns them, what they are worth, and what they have paid. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import type { Market } from '../markets';
import { remember } from '../sessions';
import { type Books, sidesOf } from './books';
import { exchange } from './prices';
import type { Account, Posting } from './records';

/** What one of them pays. */
export const pointWorth = ({ priceLevel }: Market): Big => new Big(priceLevel).div(10);
/** How many of them pay 1. Rounded down: what costs 1,000 by this rate must not come to 1,001. */
export const pointsRate = (market: Market): Big =>
  new Big(1).div(pointWorth(market)).round(10, Big.roundDown);

/** With whom customers travel. */
export const carriers = ['Metro Transit', 'Harbour Fuel', 'Pier Nine Rentals', 'Hotel Miramar'];

/** What somebody earns who spends so much. */
export const pointsFor = (spent: Big, currency: string, market: Market): Big =>
  exchange(spent, currency, market.currency).div(market.priceLevel).div(100).round();

/** In a shop or online. Fees, and what he pays to people or for bills, have words of their own. */
export const isPurchase = ({ amount, counterpart, description }: Posting): boolean =>
  amount.lt(0) && counterpart === description;

/** What it has earned by now. */
export function pointsOf(posting: Posting, market: Market): Big {
  const { account, amount, isPending, points = 0 } = posting;
  if (!isPurchase(posting) || isPending) return new Big(points);
  return pointsFor(amount.neg(), account.currency, market);
}

/** From now on, whatever a card buys earns some, in each of its currencies. */
export function earnByCards(books: Books, market: Market): void {
  for (const card of books.accounts('card')) {
    if (card.name === 'Platinum Card') redeemEarlier(card);
    oldest(card).points = Math.round(card.points / 10);
  }
  const earn = (posting: Posting) => {
    const card = books.accounts('card').find((one) => sidesOf(one).includes(posting.account));
    if (card) card.points += pointsOf(posting, market).toNumber();
  };
  books.followers.push(earn);
  books.settlers.push(earn);
}

export interface Redemption {
  readonly reference: string;
  readonly day: Day;
  readonly description: string;
  /** Who has got what for them. */
  readonly detail: string;
  readonly points: number;
}

/** What the customers had for the points of their Platinum Card before. */
const earlier: readonly (readonly [daysAgo: number, description: string, detail: string, points: number])[] =
  [
    [388, 'A month of coffee', 'Juniper Coffee, 1 voucher', 4500],
    [351, 'Two seats', 'Starlight Cinema, 1 voucher', 2400],
    [322, 'Dinner for two', 'Trattoria Sole, 1 voucher', 9000],
    [290, 'Two seats', 'Starlight Cinema, 1 voucher', 2400],
    [263, 'Transfer to Larkspur Club', 'Larkspur Air, 800 miles', 2000],
    [236, 'A month of coffee', 'Juniper Coffee, 1 voucher', 4500],
    [209, 'Two seats', 'Starlight Cinema, 1 voucher', 2400],
    [174, 'Dinner for two', 'Trattoria Sole, 1 voucher', 9000],
    [141, 'Transfer to Larkspur Club', 'Larkspur Air, 600 miles', 1500],
    [118, 'Two seats', 'Starlight Cinema, 1 voucher', 2400],
    [87, 'A month of coffee', 'Juniper Coffee, 1 voucher', 4500],
    [52, 'Two seats', 'Starlight Cinema, 2 vouchers', 4800],
  ];

const referenceOf = ({ number }: Account, place: number): string =>
  `R${number.slice(-4)}${String(place + 1).padStart(4, '0')}`;

/** The earliest first. */
export const redemptions = remember((_: Account): Redemption[] => []);

/** Of a card that its holder had long before the books began. */
function redeemEarlier(card: Account): void {
  for (const [place, [daysAgo, description, detail, points]] of earlier.entries())
    redemptions(card).push({
      reference: referenceOf(card, place),
      day: addDays(today(), -daysAgo),
      description,
      detail,
      points,
    });
}

/** Whoever asks for them has seen that the card has so many. The oldest go first. Gives the reference. */
export function takePoints(
  card: Account,
  points: number,
  description: string,
  detail = '',
  day = today(),
): string {
  const all = redemptions(card);
  const reference = referenceOf(card, all.length);
  card.points -= points;
  oldest(card).points = Math.max(0, oldest(card).points - points);
  all.push({ reference, day, description, detail, points });
  return reference;
}

/** Of the points that a card had when the books began: how many run out, after which day. Later ones are good for years. */
const oldest = remember((_: Account) => ({ points: 0, day: addDays(today(), 45) }));

export const expiringOn = (card: Account): { readonly points: number; readonly day: Day } => oldest(card);

export function expirePoints(card: Account): void {
  const { points, day } = oldest(card);
  if (points > 0 && day < today()) takePoints(card, points, 'Points that ran out', '', day);
}
