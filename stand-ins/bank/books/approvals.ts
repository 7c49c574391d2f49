/** Orders that an adviser has prepared for a customer, and what has become of them. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { type AdvisedBond, adviseOn } from './advised-bonds';
import { rounded } from './amounts';
import { type Books, notYours } from './books';
import { placeCurrencyOrder, quotationOf } from './currency-orders';
import type { Customer } from './customers';
import { leastDealIn, placeDeal, strikeAt, termsAt } from './dual-currency';
import { buyAdvisedFund } from './fund-orders';
import { fundOf } from './funds';
import {
  bookPlan,
  chosenOf,
  kindOf,
  notConvertible,
  type Offer,
  offersFor,
  openToPlans,
} from './instalments';
import { priceOf, rateBetween } from './prices';
import type { Account, Payee } from './records';

interface Order {
  readonly product: 'transfer' | 'fund' | 'trade' | 'watch' | 'instalments' | 'deposit' | 'terms' | 'bonds';
  readonly description: string;
  readonly from?: Account;
  readonly to?: Account | Payee;
  /** In the currency of the account that pays. */
  readonly amount?: Big;
  /** Of a fund. */
  readonly fund?: string;
  /** Orders for bonds, on which he decides together. */
  readonly bonds?: readonly AdvisedBond[];
  readonly documents: readonly string[];
  /** What a unit costs or a deposit earns: as the adviser has written it down, and today. */
  readonly price?: readonly [prepared: string, current: string];
  /** What each month costs, where it is paid in instalments. */
  readonly plan?: Offer;
  /** The partner has approved it. */
  readonly isHalfApproved?: boolean;
  /** Books it at that price. What has to wait for the market does so until that day. */
  readonly carryOut?: (price: string, lastDay: Day) => void;
}

export interface PreparedOrder extends Order {
  readonly reference: string;
  readonly preparedAt: Date;
  readonly expiresAt: Date;
  /** The places of those documents that he has read. */
  readonly read: Set<number>;
  /** What he was told last. */
  priceShown?: string;
  decision?: { readonly isApproved: boolean; readonly at: Date; readonly reason: string };
}

const hour = 3_600_000;

/** The latest first. */
export const preparedFor = remember((customer: Customer): PreparedOrder[] => {
  const prepared: PreparedOrder[] = [];
  const drafts = drafters.flatMap((draft) => draft(customer.books) ?? []).filter(canPay(customer.books));
  for (const [place, order] of drafts.entries()) prepare(prepared, customer, order, (place + 1) * 5);
  const [past] = fundOrders(customer.books, 'GLEQ', '10');
  if (past) {
    prepare(prepared, customer, past, 24 * 9).decision = {
      isApproved: false,
      at: new Date(Date.now() - 24 * 8 * hour),
      reason: 'I would rather keep the money at hand.',
    };
    prepare(prepared, customer, past, 24 * 20);
  }
  return prepared;
});

const daysToDecide = 7;

function prepare(all: PreparedOrder[], { number }: Customer, order: Order, hoursAgo: number): PreparedOrder {
  const preparedAt = Date.now() - hoursAgo * hour;
  const prepared: PreparedOrder = {
    ...order,
    reference: `AP${number}${String(all.length + 1).padStart(2, '0')}`,
    preparedAt: new Date(preparedAt),
    expiresAt: new Date(preparedAt + daysToDecide * 24 * hour),
    read: new Set(),
    priceShown: order.price?.[0],
  };
  all.push(prepared);
  return prepared;
}

/** Also with the account that was to pay for it. */
export const hasExpired = ({ decision, expiresAt, from }: PreparedOrder): boolean =>
  !decision && (expiresAt.getTime() <= Date.now() || from?.status === 'closed');

export function orderOf(customer: Customer, reference: unknown): PreparedOrder {
  const order = preparedFor(customer).find((one) => one.reference === reference);
  if (!order) throw notYours();
  return order;
}

/** What has been decided or has expired stays as it is. */
function expectOpen(order: PreparedOrder): void {
  if (order.decision) throw new Refusal('ALREADY_DECIDED', 'You have decided on this order.');
  if (hasExpired(order)) throw new Refusal('EXPIRED', 'The time for this order is over.');
}

/** Books it as the customer has seen it, or not at all. Bonds need a way to do so that knows what he was shown. */
export function approve(order: PreparedOrder, price: unknown, carryOut = order.carryOut): void {
  expectOpen(order);
  if (order.bonds && !carryOut) throw new Refusal('BONDS_UNREAD', 'Please look at each bond first.');
  if (order.read.size < order.documents.length)
    throw new Refusal('DOCUMENTS_UNREAD', 'Please read all documents before you approve.');
  const current = order.price?.[1] ?? '';
  if (current && price !== current) throw new Refusal('PRICE_CHANGED', 'The price has changed.');
  carryOut?.(current, order.expiresAt.toISOString().slice(0, 10));
  order.decision = { isApproved: true, at: new Date(), reason: '' };
}

export function decline(order: PreparedOrder, reason: unknown): void {
  expectOpen(order);
  if (typeof reason !== 'string' || !reason.trim())
    throw new Refusal('REASON_MISSING', 'Please say why.', { status: 400 });
  turnDown(order, reason);
}

/** Nobody asks why, where the adviser will talk to him anyway. */
export function turnDown(order: PreparedOrder, reason = ''): void {
  expectOpen(order);
  order.decision = { isApproved: false, at: new Date(), reason };
}

/** No adviser proposes what the account can't pay. What is paid in instalments has been bought already. */
const canPay =
  (books: Books) =>
  ({ product, from, amount }: Order): boolean =>
    !from || !amount || product === 'instalments' || (amount.gt(0) && amount.lte(books.available(from)));

/** A round part of what is on the account. */
const share = (books: Books, account: Account, part: number): Big =>
  books.balance(account).times(part).round(-2, Big.roundUp);

const find = (books: Books, kind: Account['kind'], isForeign = false) => {
  const [home] = books.accounts('current', 'savings');
  return books.accounts(kind).find(({ currency }) => (currency !== home?.currency) === isForeign);
};

/** One for each investment account. */
function fundOrders(books: Books, code: string, quantity: string): readonly Order[] {
  const from = find(books, 'savings');
  if (!from) return [];
  const [fund, units] = [fundOf(code), new Big(quantity)];
  const { name } = fund;
  return books.accounts('investment').map((to) => ({
    product: 'fund',
    description: `Purchase of ${name}`,
    from,
    to,
    amount: priceOf(code, units, from.currency),
    fund: code,
    documents: [`Key facts of the ${name}`, 'How we advise you'],
    isHalfApproved: to.relationship.isJoint,
    carryOut: () => buyAdvisedFund(books, { account: to, fund, units, cash: from }),
  }));
}

/** Each proposes something to whoever has what it takes. */
const drafters: readonly ((books: Books) => Order | readonly Order[] | undefined)[] = [
  (books) => {
    const from = find(books, 'current');
    const to = books.payees.find(({ nickname }) => nickname === 'Rent');
    if (!from || !to) return undefined;
    const [amount, description] = [share(books, from, 0.05), `Transfer to ${to.name}`];
    const carryOut = () => void books.post({ from, to: to.name, amount, description });
    return { product: 'transfer', description, from, to, amount, documents: ['Payment order'], carryOut };
  },
  (books) => {
    const [from, to] = [find(books, 'savings', true), find(books, 'current')];
    if (!from || !to) return undefined;
    const [amount, description] = [share(books, from, 0.2), `Sale of ${from.currency}`];
    const carryOut = (rate: string) => {
      const received = rounded(amount.times(rate), to.currency);
      books.post({ from, to, amount, received, description });
    };
    const price = [rateOf(from, to, 0.99), rateOf(from, to)] as const;
    return {
      product: 'trade',
      description,
      from,
      to,
      amount,
      price,
      documents: ['Terms of trade'],
      carryOut,
    };
  },
  (books) => {
    const [from, to] = [find(books, 'savings'), find(books, 'savings', true)];
    if (!from || !to) return undefined;
    // Nothing moves before the market has reached the rate.
    const rate = rateOf(to, from, 0.95);
    const [amount, description] = [share(books, from, 0.05), `Purchase of ${to.currency} at your rate`];
    const carryOut = (_: string, goodTill: Day) => {
      books.checkFunds(from, amount);
      const [sold, bought] = [from.currency, to.currency];
      // Customers say what the dearer of the two costs.
      const isBoughtDearer = quotationOf(sold, bought).unit === bought;
      const target = isBoughtDearer ? new Big(rate) : new Big(1).div(rate).round(4);
      const received = rounded(amount.div(rate), bought);
      placeCurrencyOrder(books, { sold, bought, target, goodTill, from, to, amount, received });
    };
    return { product: 'watch', description, from, to, amount, price: [rate, rate], documents: [], carryOut };
  },
  (books) => fundOrders(books, 'ASIN', '50'),
  (books) => {
    const from = find(books, 'savings');
    if (!from) return undefined;
    const amount = share(books, from, 0.3);
    if (amount.lt(leastDealIn(from.currency))) return undefined;
    const pair = { base: from.currency, alternate: from.currency === 'USD' ? 'EUR' : 'USD' };
    const agree = () => termsAt(pair, 'MONTH_3', strikeAt(pair, new Big(1)));
    const { rate } = agree();
    return {
      product: 'deposit',
      description: 'Dual currency deposit for 3 months',
      from,
      amount,
      price: [rate.plus('0.25').toFixed(2), rate.toFixed(2)],
      documents: ['Key facts of the dual currency deposit'],
      carryOut: () => void placeDeal(books, { ...agree(), from, payOutTo: from, amount }),
    };
  },
  (books) => {
    const [card] = books.accounts('card');
    const purchase =
      card &&
      books
        .postings(card)
        .find(({ counterpart, isPending }) => counterpart === 'Oakline Furniture' && !isPending);
    if (!purchase) return undefined;
    const { reference, description } = purchase;
    const amount = purchase.amount.neg();
    const plan = chosenOf(offersFor(kindOf(purchase), card, amount), '6');
    return {
      product: 'instalments',
      description: `${description} in 6 instalments`,
      from: card,
      amount,
      documents: ['Instalment agreement'],
      plan,
      carryOut: () => {
        // Since the adviser has written, points or another plan may have paid it.
        if (!openToPlans(books, plan.card)(purchase)) throw notConvertible();
        bookPlan(books, { ...plan, bookedOn: today() }, { references: [reference], description });
      },
    };
  },
  (books) =>
    books.accounts('investment').length > 0
      ? { product: 'terms', description: 'New terms for investments', documents: ['Terms for investments'] }
      : undefined,
  (books) =>
    books.accounts('investment').flatMap((account) => {
      const bonds = adviseOn(books, account);
      const { title, isJoint } = account.relationship;
      return bonds.length > 0
        ? {
            product: 'bonds',
            description: `Bonds for ${title}`,
            documents: [],
            isHalfApproved: isJoint,
            bonds,
          }
        : [];
    }),
];

/** What one unit of the first account's currency costs in the other's, or that part of it. */
const rateOf = (of: Account, inCurrency: Account, part = 1): string =>
  rateBetween(of.currency, inCurrency.currency).times(part).toFixed(4);

/** What the adviser's sum comes to on the other side. */
export function receivedFor({ product, from, to, amount, priceShown }: PreparedOrder): Big | undefined {
  if (!from || !to || !amount || !priceShown || !('currency' in to)) return undefined;
  return rounded(product === 'trade' ? amount.times(priceShown) : amount.div(priceShown), to.currency);
}

/** Currencies change hands two days later. */
export const settlesOn = ({ preparedAt }: PreparedOrder): Day =>
  addDays(preparedAt.toISOString().slice(0, 10), 2);
