/** What currencies cost at this moment, and what customers do once they cost as much as they want: exchange money, or hear of it. */
import { randomUUID } from 'node:crypto';
import Big from 'big.js';
import { addDays, addMonths, type Day, daysBetween, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember, untilNextVisit } from '../sessions';
import { rounded } from './amounts';
import { type Books, referenceFrom } from './books';
import type { Customer } from './customers';
import { isOld } from './past';
import { rateBetween } from './prices';
import type { Account } from './records';

/** What one of the dearer currency costs in the other, which is how people say it. */
export interface Quotation {
  readonly unit: string;
  readonly other: string;
  readonly price: Big;
}

/** Somebody waits until the one currency is worth so much of the other. */
interface Wish {
  readonly sold: string;
  readonly bought: string;
  readonly target: Big;
  readonly goodTill: Day;
}

export interface RateAlert extends Wish {
  readonly reference: string;
  /** Lets the customer know. */
  readonly tell?: () => void;
  hasMatched: boolean;
}

/** Money changes accounts at the target, once the market is there. */
export interface CurrencyOrder extends Wish {
  readonly reference: string;
  readonly uuid: string;
  readonly from: Account;
  readonly to: Account;
  /** Leaves the one account. */
  readonly amount: Big;
  /** Arrives in the other. */
  readonly received: Big;
  /** The code of why it could not be carried out when its time had come. */
  failure?: string;
}

const priceOf = (unit: string, other: string, wave: number) =>
  rateBetween(unit, other)
    .times(1 + wave)
    .round(4);

const inOrder = (one: string, other: string) =>
  rateBetween(one, other).gte(1) ? ([one, other] as const) : ([other, one] as const);

/** A little more or less from one minute to the next. */
export function quotationOf(one: string, another: string): Quotation {
  const [unit, other] = inOrder(one, another);
  return { unit, other, price: priceOf(unit, other, Math.sin(Date.now() / 150_000) / 1000) };
}

/** At the end of each day since then, and now. */
export function courseSince(first: Day, one: string, another: string): { date: Day; price: Big }[] {
  const { unit, other, price } = quotationOf(one, another);
  const pace = 9 + ((unit.charCodeAt(0) + other.charCodeAt(1)) % 7);
  return Array.from({ length: daysBetween(first, today()) + 1 }, (_, place) => {
    const date = addDays(first, place);
    const ago = daysBetween(date, today());
    const wave = Math.sin(ago / pace) / 90 + Math.sin(ago / (pace * 6)) / 30;
    return { date, price: ago === 0 ? price : priceOf(unit, other, wave) };
  });
}

/** What so much of the one currency is in the other, at just the price that the customer has read. */
export const exchangedAt = (price: Big, amount: Big, from: string, to: string): Big =>
  rounded(inOrder(from, to)[0] === from ? amount.times(price) : amount.div(price), to);

/** Whoever buys the dearer currency waits until it is cheap enough, whoever sells it until it is dear enough. */
function isReached({ sold, bought, target }: Omit<Wish, 'goodTill'>): boolean {
  const { unit, price } = quotationOf(sold, bought);
  return unit === bought ? price.lte(target) : price.gte(target);
}

/** The last day on which an order or an alert can end. */
const latestEnd = (): Day => addMonths(today(), 3);

export function checkWish(wish: Wish): void {
  if (wish.sold === wish.bought)
    throw new Refusal('SAME_CURRENCY', 'Please choose two different currencies.');
  if (wish.goodTill < today() || wish.goodTill > latestEnd())
    throw new Refusal('BAD_DATE', 'Please choose a day of the next three months.');
  if (isReached(wish))
    throw new Refusal('RATE_REACHED', 'The market has reached this rate by now. You can exchange at once.');
}

/** Customers who have long had dollars beside the money of their country, and still use them, wait for more. */
const waiting = remember((books: Books): { orders: CurrencyOrder[]; alerts: RateAlert[] } => {
  const [home] = books.accounts('current');
  const dollars = books
    .accounts('savings')
    .find((one) => one.currency === 'USD' && one.status === 'active' && isOld(books, one));
  if (!home || !dollars || home.currency === 'USD') return { orders: [], alerts: [] };
  const [sold, bought] = [home.currency, dollars.currency];
  const { unit, price } = quotationOf(sold, bought);
  const wish = (percentBetter: number): Wish => ({
    sold,
    bought,
    goodTill: addDays(today(), 14),
    target: price.times(1 + (unit === bought ? -percentBetter : percentBetter) / 100).round(4),
  });
  const received = new Big(500);
  const order = wish(2);
  const alert = (percentBetter: number) => ({
    ...wish(percentBetter),
    reference: referenceFrom('A', books.newId()),
    hasMatched: percentBetter < 0,
  });
  return {
    alerts: [alert(3), alert(-1)],
    orders: [
      {
        ...order,
        from: home,
        to: dollars,
        received,
        amount: exchangedAt(order.target, received, bought, sold),
        reference: referenceFrom('F', books.newId()),
        uuid: randomUUID(),
      },
    ],
  };
});

/**
 * Keeps what still waits, once all else has come to its end. An order that could not be carried out stays for the
 * customer to see.
 */
function settled(books: Books) {
  const all = waiting(books);
  const waits = ({ goodTill }: Wish) => goodTill >= today();
  all.alerts = all.alerts.filter(waits);
  const due = all.orders.filter((order) => !order.failure && waits(order) && isReached(order));
  for (const order of due) {
    const { from, to, amount, received } = order;
    try {
      books.post({ from, to, amount, received, description: 'Currency exchange' });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      order.failure = error.code;
    }
  }
  all.orders = all.orders.filter((order) => waits(order) && (order.failure || !due.includes(order)));
  for (const alert of all.alerts.filter((one) => !one.hasMatched && isReached(one))) {
    alert.hasMatched = true;
    alert.tell?.();
  }
  return all;
}

/** The market moves while he is away, too. At each visit it is looked after, for as long as something waits. */
export function followMarket(customer: Customer): void {
  untilNextVisit(customer).push(() => {
    const { orders, alerts } = settled(customer.books);
    if (orders.length + alerts.length > 0) followMarket(customer);
  });
}

/** The latest first. */
export const currencyOrders = (books: Books): readonly CurrencyOrder[] => settled(books).orders;
export const rateAlerts = (books: Books): readonly RateAlert[] => settled(books).alerts;

export function placeCurrencyOrder(
  books: Books,
  order: Omit<CurrencyOrder, 'reference' | 'uuid'>,
): CurrencyOrder {
  if (order.to.status === 'closed') throw new Refusal('ACCOUNT_CLOSED', 'This account is closed.');
  const placed = { ...order, reference: referenceFrom('F', books.newId()), uuid: randomUUID() };
  waiting(books).orders.unshift(placed);
  return placed;
}

/** The account is closed: nothing can be exchanged from it or into it. */
export function endCurrencyOrders(books: Books, account: Account): void {
  const all = waiting(books);
  all.orders = all.orders.filter(({ from, to }) => from !== account && to !== account);
}

export function addRateAlert(books: Books, wish: Wish, tell?: () => void): void {
  const reference = referenceFrom('A', books.newId());
  waiting(books).alerts.unshift({ ...wish, reference, tell, hasMatched: false });
}

/** False when there is no such thing, or no longer. */
const takeOut = <Item>(list: Item[], isMeant: (one: Item) => boolean): boolean => {
  const place = list.findIndex(isMeant);
  return place >= 0 && list.splice(place, 1).length > 0;
};

export const cancelCurrencyOrder = (
  books: Books,
  { reference, uuid }: { readonly reference: unknown; readonly uuid: unknown },
): boolean => takeOut(settled(books).orders, (one) => one.reference === reference && one.uuid === uuid);

export const deleteRateAlert = (books: Books, reference: string): boolean =>
  takeOut(settled(books).alerts, (one) => one.reference === reference);
