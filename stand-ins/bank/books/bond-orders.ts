/** What customers have ordered of bonds. What they hold stands in their books. */
import Big from 'big.js';
import { addDays, addMonths, type Day, saturday, today, weekdayOf } from '#base/days';
import { Refusal } from '../refusal';
import { remember, untilNextVisit } from '../sessions';
import { decimalText, rounded } from './amounts';
import { accruedOn, askOf, bidOf, type Bond, bonds } from './bonds';
import { type Books, oneOf, referenceFrom } from './books';
import type { Customer } from './customers';
import { erodesMargin } from './fund-orders';
import { fromFirstDay } from './first-day';
import { exchange } from './prices';
import type { Account, Relationship } from './records';
import { horizonOf, ratingOf } from './suitability';
import { taxForms } from './tax-forms';

/** "NEW": it waits for its price. "PENDING_MODIFICATION": and for a change. "EXPIRED": the price has not come in time. */
type BondOrderStatus = 'NEW' | 'PENDING_MODIFICATION' | 'EXECUTED' | 'CANCELLED' | 'EXPIRED';

export interface BondDraft {
  readonly account: Account;
  readonly bond: Bond;
  readonly side: 'BUY' | 'SELL';
  /** What the issuer will pay back. */
  readonly nominal: Big;
  /** For 100 of it. */
  readonly price: Big;
  /** Today, or a later day. */
  readonly goodTill: Day;
  /** Pays, or gets the proceeds. */
  readonly cash: Account;
  readonly isNightOrder: boolean;
  /** An adviser has suggested it, and the customer has changed nothing about it. */
  readonly isAdvised?: boolean;
}

export interface BondOrder extends BondDraft {
  readonly id: string;
  readonly reference: string;
  readonly date: Day;
  nominal: Big;
  price: Big;
  goodTill: Day;
  isNightOrder: boolean;
  status: BondOrderStatus;
  /** On which it was carried out. Missing for what was bought before the books begin. */
  tradedOn?: Day;
  /** What the dealers will change when they are back. */
  change?: BondChange;
  /** What is kept for it of the money that pays. With each day that it waits, the same order costs more interest. */
  reserved?: Big;
}

export type BondChange = Pick<BondDraft, 'nominal' | 'price' | 'goodTill' | 'isNightOrder'>;

export const isOpen = ({ status }: BondOrder) => status === 'NEW' || status === 'PENDING_MODIFICATION';
/** As it will be once its change is made. */
const changed = (order: BondOrder): BondOrder => ({ ...order, ...order.change });

/** A unit in the books is 100 of a bond. */
const unitsOf = (nominal: Big) => nominal.div(100);

export const nominalHeld = (books: Books, account: Account, { code }: Bond): Big =>
  books.held(account, code).times(100);

/** What was bought before the books begin shows as one order for each bond. Since then, nobody has sold him more for less. */
const known = remember((books: Books): BondOrder[] =>
  books.accounts('investment').flatMap((account) =>
    books.holdings(account).flatMap(({ code, quantity }) => {
      const bond = bonds.find((one) => one.code === code);
      const [cash = account] = books.accounts('current');
      if (!bond) return [];
      const order = (date: Day, more: Pick<BondOrder, 'goodTill' | 'nominal' | 'price' | 'status'>) => {
        const id = books.newId();
        const reference = referenceFrom('B', id);
        return {
          id,
          reference,
          account,
          bond,
          cash,
          date,
          side: 'BUY',
          isNightOrder: false,
          ...more,
        } as const;
      };
      const [begin, later] = [fromFirstDay(-90), fromFirstDay(-40)];
      return [
        order(later, {
          nominal: bond.minimum.times(5),
          price: askOf(bond).minus(2),
          goodTill: addDays(later, 7),
          status: 'EXPIRED',
        }),
        order(begin, {
          nominal: quantity.times(100),
          price: bond.price,
          goodTill: begin,
          status: 'EXECUTED',
        }),
      ];
    }),
  ),
);

/** The latest first. */
export const bondOrdersIn = (books: Books, account: Account): readonly BondOrder[] =>
  known(books).filter((order) => order.account === account);

/** What he can still sell: not what waits to be sold. */
export function sellableNominal(books: Books, account: Account, bond: Bond, besides?: BondOrder): Big {
  return bondOrdersIn(books, account)
    .filter((one) => one.bond.code === bond.code && one.side === 'SELL' && isOpen(one))
    .filter((order) => order !== besides)
    .reduce((left, order) => left.minus(changed(order).nominal), nominalHeld(books, account, bond));
}

/** Once it is sold, there is too little behind a loan. */
export const leavesTooLittle = (books: Books, { account, bond, side, nominal }: BondDraft): boolean =>
  side === 'SELL' && erodesMargin(books, { account, fund: bond, units: unitsOf(nominal) });

/** How far from the market's price an order may be, for 100 of a bond. */
export const priceBand = new Big(3);
/** More than this in one order takes a talk with the bank. */
export const largestOrder = new Big(1_000_000);

type Priced = Pick<BondDraft, 'bond' | 'side' | 'nominal' | 'price'>;

/** Nobody pays more than the bond costs, or gets less than the bank gives for it. */
export function dealtAt({ bond, side, price }: Priced): Big {
  const market = side === 'BUY' ? askOf(bond) : bidOf(bond);
  return (side === 'BUY' ? price.gt(market) : price.lt(market)) ? market : price;
}

/** All of it in the bond's currency. */
export function costsOf(order: Priced) {
  const { bond, side, nominal } = order;
  const principal = rounded(nominal.times(dealtAt(order)).div(100), bond.currency);
  const accrued = accruedOn(bond, nominal);
  const fee = rounded(principal.times('0.002'), bond.currency);
  return { principal, accrued, fee, total: principal.plus(accrued).plus(side === 'BUY' ? fee : fee.neg()) };
}

/** Refuses who may not buy it. */
export function checkBondInvestor(relationship: Relationship, bond: Pick<Bond, 'risk'>): void {
  const rating = ratingOf(relationship);
  if (!relationship.knowledge.includes('bond'))
    throw new Refusal('NO_KNOWLEDGE', 'Please tell us first what you know of bonds.');
  if (bond.risk > rating) throw new Refusal('4064', 'This bond is riskier than your profile allows.');
}

/** They need their money before the bond is paid back. */
function outlastsHorizon({ maturesOn }: Bond, relationship: Relationship): boolean {
  const horizon = horizonOf(relationship);
  return horizon !== undefined && !(maturesOn && maturesOn <= addMonths(today(), 12 * horizon));
}

const inCash = ({ bond, cash }: Pick<BondDraft, 'bond' | 'cash'>, amount: Big) =>
  exchange(amount, bond.currency, cash.currency);

/** What is taken from the account that pays, or goes to the one that gets the proceeds. */
export const settled = (order: BondDraft): Big => inCash(order, costsOf(order).total);

function workingDayAfter(day: Day): Day {
  const next = addDays(day, 1);
  return weekdayOf(next) < saturday ? next : workingDayAfter(next);
}

/** On which an order is paid that is carried out on that day: two working days later. */
export const settledOn = (day: Day): Day => workingDayAfter(workingDayAfter(day));

/** With `before`, it takes that order's place. */
export function checkBondOrder(books: Books, draft: BondDraft, before?: BondOrder): void {
  const { account, bond, side, nominal, price, goodTill, cash } = draft;
  const { currency, minimum, increment } = bond;
  if (side === 'BUY' && bond.buyStop) throw new Refusal(bond.buyStop, 'We don’t sell this bond at present.');
  // However little he has of it, he can sell it all.
  const isWhole = side === 'SELL' && nominal.eq(sellableNominal(books, account, bond, before));
  if (!isWhole && (nominal.lt(minimum) || !nominal.minus(minimum).mod(increment).eq(0)))
    throw new Refusal(
      'WRONG_AMOUNT',
      `Please enter ${currency} ${decimalText(minimum, currency)} or more, in steps of ${decimalText(increment, currency)}.`,
    );
  if (nominal.gt(largestOrder)) throw new Refusal('TOO_LARGE', 'Please talk to us about such a large order.');
  const isFar =
    side === 'BUY' ? price.lt(askOf(bond).minus(priceBand)) : price.gt(bidOf(bond).plus(priceBand));
  if (isFar) throw new Refusal('PRICE_BAND', 'This price is too far from the market. Please change it.');
  if (isLate(books, draft) && goodTill <= today())
    throw new Refusal('1182', 'Our dealers have gone home. Your order has to wait until tomorrow.');
  if (goodTill < today() || goodTill > addDays(today(), 30))
    throw new Refusal('BAD_DATE', 'Please choose a day within the next 30 days.');
  if (side === 'SELL') {
    if (nominal.gt(sellableNominal(books, account, bond, before)))
      throw new Refusal('NOT_HELD', 'You hold less than you want to sell.');
    return;
  }
  checkBondInvestor(account.relationship, bond);
  if (outlastsHorizon(bond, account.relationship))
    throw new Refusal('TENURE', 'You need your money before this bond is paid back.');
  if (bond.country === 'US' && !taxForms(books).isSigned)
    throw new Refusal('7081', 'Please sign the tax form W-8BEN first.');
  books.checkFunds(cash, settled(draft).minus(before?.reserved ?? 0));
}

/** By the clock, the bank would answer otherwise at night. */
export const dealers = remember((_: Books) => ({ haveGone: false }));

/** Nobody deals with it before tomorrow. */
export const isLate = (books: Books, { isNightOrder }: Pick<BondDraft, 'isNightOrder'>): boolean =>
  dealers(books).haveGone && !isNightOrder;

/** Whether somebody takes it at that price now. */
export const isTaken = (books: Books, order: BondDraft): boolean => {
  const { side, bond, price } = order;
  return !isLate(books, order) && (side === 'BUY' ? price.gte(askOf(bond)) : price.lte(bidOf(bond)));
};

/** Carries the order out if somebody takes it, or else keeps it. */
export function placeBondOrder(books: Books, draft: BondDraft): BondOrder {
  checkBondOrder(books, draft);
  // Read first: what was bought before shows by what he holds.
  const orders = known(books);
  const id = books.newId();
  const order: BondOrder = { ...draft, id, reference: referenceFrom('B', id), date: today(), status: 'NEW' };
  orders.unshift(order);
  reserve(order);
  carryOut(books, order);
  return order;
}

function carryOut(books: Books, order: BondOrder): void {
  if (order.change || !isTaken(books, order)) return;
  release(order);
  const { account, cash, bond, nominal, side } = order;
  try {
    books.trade({
      side: side === 'BUY' ? 'buy' : 'sell',
      code: bond.code,
      quantity: unitsOf(nominal),
      account,
      cash,
      amount: settled(order),
      principal: costsOf(order).principal,
    });
  } catch (error) {
    // The account that was to get the money may be closed by now.
    reserve(order);
    throw error;
  }
  order.status = 'EXECUTED';
  order.tradedOn = today();
  // What he has paid or got, and not what he has asked for.
  order.price = dealtAt(order);
}

/** The money for what is still to be bought can't be spent on anything else. */
function reserve(order: BondOrder): void {
  const { side, cash, reference, bond, date } = order;
  if (side !== 'BUY') return;
  order.reserved = settled(changed(order));
  cash.ordered.set(reference, { name: bond.name, date, amount: order.reserved });
}

const release = ({ cash, reference }: BondOrder): boolean => cash.ordered.delete(reference);

/** One that still waits, or a refusal. */
export function openBondOrder(books: Books, id: unknown): BondOrder {
  const order = oneOf(known(books), id);
  if (!isOpen(order)) throw new Refusal('NO_OPEN_ORDER', 'This order does not wait any longer.');
  return order;
}

/** One that has a change ahead takes no other. */
export function changeableBondOrder(books: Books, id: unknown): BondOrder {
  const order = openBondOrder(books, id);
  if (order.change) throw new Refusal('CHANGE_PENDING', 'This order is about to be changed already.');
  return order;
}

export function changeBondOrder(books: Books, order: BondOrder, change: BondChange): void {
  checkBondOrder(books, { ...order, ...change }, order);
  release(order);
  if (isLate(books, change)) Object.assign(order, { change, status: 'PENDING_MODIFICATION' });
  else Object.assign(order, change);
  reserve(order);
  carryOut(books, order);
}

export const cancelBondOrder = (order: BondOrder): void => drop(order, 'CANCELLED');

/** The account that was to get their money is closed. */
export function cancelBondOrdersOf(books: Books, cash: Account): void {
  for (const order of known(books)) if (order.cash === cash && isOpen(order)) cancelBondOrder(order);
}

/** Its money can be spent again. */
function drop(order: BondOrder, status: 'CANCELLED' | 'EXPIRED'): void {
  release(order);
  Object.assign(order, { change: undefined, status });
}

/** The dealers are back: they make its change, and carry it out if somebody takes it. Its last day may have passed. */
export function beginNextDay(books: Books, order: BondOrder): void {
  dealers(books).haveGone = false;
  Object.assign(order, order.change, { change: undefined, status: 'NEW' });
  if (order.goodTill <= today()) return drop(order, 'EXPIRED');
  try {
    carryOut(books, order);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    drop(order, 'CANCELLED');
  }
}

/** By the time that the customer signs on again, the next day has begun. */
export function attend(customer: Customer, order: BondOrder): void {
  if (!isOpen(order)) return;
  untilNextVisit(customer).push(() => {
    if (isOpen(order)) beginNextDay(customer.books, order);
    attend(customer, order);
  });
}
