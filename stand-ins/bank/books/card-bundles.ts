/** What a card gives back in some shops, to whoever subscribes to them for a monthly fee. */
import Big from 'big.js';
import { addMonths, type Day, today } from '#base/days';
import type { Call } from '../answer';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { atPricesOf, rounded, smallest } from './amounts';
import type { Books } from './books';
import { isPurchase } from './points';
import type { Account, Posting } from './records';

interface CardBundle {
  readonly id: string;
  readonly name: string;
  readonly promise: string;
  readonly shops: readonly string[];
  readonly how: string;
  readonly terms: string;
  /** Who has another bundle can't have this one in its place. */
  readonly isForNew?: true;
}

/**
 * The names in shops must match the counterpart of a posting letter by letter, or the purchase
 * gives nothing back. The sentences in how and terms are text only: giveBack does not apply them.
 */
export const cardBundles: readonly CardBundle[] = [
  {
    id: 'EATING-OUT',
    name: 'Eating out',
    promise: 'Coffee on the way, and dinner for two',
    shops: ['Juniper Coffee', 'Trattoria Sole', 'Harbour Grill', 'Green Bowl', 'The Corner Bakery'],
    how: 'Whatever you eat and drink there counts, also what you take home.',
    terms: 'Deliveries count if the restaurant itself brings them.',
    isForNew: true,
  },
  {
    id: 'FREE-TIME',
    name: 'Free time',
    promise: 'Films, books and whatever keeps you fit',
    shops: ['Starlight Cinema', 'Paper Lantern Books', 'Page One Books', 'Summit Sports'],
    how: 'Tickets, books and gear count, in the shops and on their sites.',
    terms: 'Gift cards do not count.',
  },
  {
    id: 'ON-THE-MOVE',
    name: 'On the move',
    promise: 'Across town, and further on weekends',
    shops: ['Metro Transit', 'Harbour Fuel', 'Tallow Lane Bicycles', 'Skyline Tours'],
    how: 'Single fares count, and so do passes.',
    terms: 'Deposits for what you hire do not count.',
  },
];

/** Of each purchase. */
export const percentBack = 10;

/**
 * Fixed when the customer subscribes, and carried over by renewals and switches.
 */
interface Terms {
  readonly monthlyFee: Big;
  /** Within a month that is paid for. */
  readonly mostBack: Big;
}

export const bundleTerms = ({ market }: Pick<Call, 'market'>): Terms => ({
  monthlyFee: atPricesOf(market, 150),
  mostBack: atPricesOf(market, 1000),
});

/**
 * A switch and each return change this object in place, but a renewal puts a new one in its stead.
 * Ask subscriptionOf again rather than hold on to one across days.
 */
interface Subscription {
  bundle: CardBundle;
  readonly terms: Terms;
  /** The first day that is not paid for. */
  readonly endDate: Day;
  /**
   * If false, the subscription ends on endDate and no further fee is taken.
   */
  renews: boolean;
  /** In the month that is paid for. */
  givenBack: Big;
}

const subscriptions = remember((_card: Account): { current?: Subscription } => ({}));

export const bundleWith = (id: unknown): CardBundle => {
  const bundle = cardBundles.find((one) => one.id === id);
  if (!bundle) throw new Refusal('NO_SUCH_BUNDLE', 'This bundle has ended. Please choose another one.');
  return bundle;
};

/**
 * The date is passed in so that a late renewal is entered on the day it was due.
 */
const payMonth = (books: Books, card: Account, { name }: CardBundle, { monthlyFee }: Terms, date: Day) =>
  books.post({ from: card, to: 'Quenlo', amount: monthlyFee, description: `Card bundle: ${name}`, date });

/** It is renewed when its month is over. Where the card can't pay, it ends. */
export function subscriptionOf(books: Books, card: Account): Subscription | undefined {
  const kept = subscriptions(card);
  const { current } = kept;
  // endDate itself is unpaid: with 2027-04-01 the month still runs on 31 March and is over on 1
  // April.
  if (!current || current.endDate > today()) return current;
  // Cleared before the fee is posted, because posting calls the followers, and one that asked for
  // the subscription would otherwise find the old month and try to pay it again. It also leaves
  // the card without a bundle if the payment is refused.
  kept.current = undefined;
  if (!current.renews) return undefined;
  try {
    payMonth(books, card, current.bundle, current.terms, current.endDate);
  } catch (reason) {
    // Only a refusal ends the bundle; any other error goes on to the caller.
    if (reason instanceof Refusal) return undefined;
    throw reason;
  }
  kept.current = { ...current, endDate: addMonths(current.endDate, 1), givenBack: new Big(0) };
  // Asks again, to catch up month by month: from endDate 2027-04-01, a visit on 2027-05-02 pays
  // for 1 April and 1 May and stops at 2027-06-01.
  return subscriptionOf(books, card);
}

/** No purchase counts twice, whatever the customer subscribes to on that day. */
const counted = new WeakSet<Posting>();

/**
 * Runs for new postings as a follower and for those of today from begin. A purchase is negative on
 * the card, hence neg(): -500 becomes a share of 50.
 */
function giveBack(books: Books, purchase: Posting): void {
  const { account: card, amount, counterpart } = purchase;
  const counts = isPurchase(purchase) && !counted.has(purchase);
  // Asked for only if the purchase can count, since asking may take a fee.
  const subscription = counts ? subscriptionOf(books, card) : undefined;
  if (!subscription?.bundle.shops.includes(counterpart)) return;
  const share = rounded(amount.neg().times(percentBack).div(100), card.currency);
  // With 60 given back of 1,000, 940 are left, so a share of 2,000 is cut to 940.
  const left = subscription.terms.mostBack.minus(subscription.givenBack);
  const back = smallest(share, left);
  // A purchase that gets nothing is not marked as counted.
  if (back.lte(0)) return;
  // Marked and added up before the money is posted, as that posting calls the followers again and
  // they must find the new state.
  counted.add(purchase);
  subscription.givenBack = subscription.givenBack.plus(back);
  books.post({ from: 'Quenlo', to: card, amount: back, description: `Back from ${counterpart}` });
}

/**
 * Adds one follower for these books, however often a bundle begins. It takes the card from the
 * posting, so it serves all cards in the books, and does nothing for those without a subscription.
 */
const followed = remember((books: Books) => books.followers.push((posting) => giveBack(books, posting)));

/** All purchases of the day count. */
function begin(books: Books, card: Account): void {
  followed(books);
  // The filter makes a list of its own, so what giveBack posts meanwhile does not disturb the
  // loop.
  const bought = books.postings(card).filter(({ date }) => date === today());
  for (const purchase of bought) giveBack(books, purchase);
}

export function subscribe(books: Books, card: Account, bundle: CardBundle, terms: Terms): void {
  if (subscriptionOf(books, card)) throw new Refusal('SUBSCRIBED_ALREADY', 'This card has a bundle already.');
  // Paid before anything is stored: if the card is refused, the error leaves it without a bundle.
  payMonth(books, card, bundle, terms, today());
  const endDate = addMonths(today(), 1);
  subscriptions(card).current = { bundle, terms, endDate, renews: true, givenBack: new Big(0) };
  begin(books, card);
}

/** The one to change. */
export function ownSubscription(books: Books, card: Account): Subscription {
  const subscription = subscriptionOf(books, card);
  if (!subscription) throw new Refusal('NOT_SUBSCRIBED', 'This card has no bundle any more.');
  return subscription;
}

/** The month is paid for, whichever bundle it is. */
export function switchTo(books: Books, card: Account, bundle: CardBundle): void {
  ownSubscription(books, card).bundle = bundle;
  begin(books, card);
}

/** At once. */
export function unsubscribe(books: Books, card: Account): void {
  // Called for its refusal where there is no bundle to end. Purchases that have counted stay
  // marked, also for a later subscription.
  ownSubscription(books, card);
  subscriptions(card).current = undefined;
}
