/** Better rates for time deposits, which customers unlock by what they do, and the money that is new to the bank. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { fillIn } from '#base/text';
import type { Market } from '../markets';
import { atLeastNothing, moneyText, smallest, sum } from './amounts';
import { ownBank } from './banks';
import type { Books } from './books';
import type { Customer } from './customers';
import { ratesFor, type Tenor, tenorOf } from './deposit-rates';
import { certificatesOf, type Deposit, depositsOf, leastIn } from './deposits';
import { fromFirstDay } from './first-day';
import { exchange } from './prices';
import type { Posting, Relationship } from './records';

interface Offer {
  readonly id: string;
  readonly name: string;
  /** The market's own, if it names none. */
  readonly currency?: string;
  readonly tenor: Tenor;
  /** Percent a year that it earns more than others. */
  readonly more: string;
  /** For money that is new to the bank, for other money, or for both. */
  readonly takes: readonly ('new' | 'existing')[];
  /** On the day on which the bank started. */
  readonly daysLeft?: number;
  /** How often one customer can use it, or for how many times the least amount altogether. */
  readonly uses?: number;
  readonly most?: number;
  /** It holds for the renewal, too. */
  readonly locksRate?: true;
  readonly activity: string;
  readonly isUnlocked: (customer: Customer, currency: string) => boolean;
}

/** In this currency. */
const wealthOf = ({ books }: Customer, currency: string) =>
  sum(
    books
      .accounts('current', 'savings', 'deposit')
      .map((account) => exchange(books.balance(account), account.currency, currency)),
  );

const reserveIn = (currency: string) => leastIn(currency).times(200);

const offers: readonly Offer[] = [
  {
    id: 'SALARY',
    name: 'Payday Deposit',
    tenor: 'M03',
    more: '0.9',
    takes: ['new'],
    daysLeft: 45,
    uses: 1,
    activity: 'Have your salary paid into an account with us',
    isUnlocked: ({ books }) =>
      books
        .accounts('current', 'savings')
        .some((account) => books.postings(account).some(({ description }) => description === 'Salary')),
  },
  {
    id: 'DOLLARS',
    name: 'US Dollar Deposit Plus',
    currency: 'USD',
    tenor: 'M06',
    more: '0.5',
    takes: ['existing', 'new'],
    daysLeft: 20,
    most: 50,
    locksRate: true,
    activity: 'Open a US dollar account',
    isUnlocked: ({ books }) => books.accounts('savings').some(({ currency }) => currency === 'USD'),
  },
  {
    id: 'RESERVE',
    name: 'Reserve Deposit',
    tenor: 'M12',
    more: '0.4',
    takes: ['existing'],
    activity: 'Keep {amount} or more with us',
    isUnlocked: (customer, currency) => wealthOf(customer, currency).gte(reserveIn(currency)),
  },
];

interface OpenOffer extends Pick<Offer, 'id' | 'name' | 'tenor' | 'takes' | 'activity'> {
  readonly currency: string;
  readonly rate: Big;
  readonly isUnlocked: boolean;
  readonly endsOn?: Day;
  readonly usesLeft?: number;
  readonly amountLeft?: Big;
}

/** Those that he has not used up. */
export function offersFor(customer: Customer, market: Market): readonly OpenOffer[] {
  const { books } = customer;
  return offers.flatMap((offer) => {
    const { id, name, tenor, takes, daysLeft, uses, most } = offer;
    const currency = offer.currency ?? market.currency;
    const least = leastIn(currency);
    const used = depositsOf(books).filter(({ term }) => term.offerId === id);
    const usesLeft = uses && uses - used.length;
    const amountLeft = most && least.times(most).minus(sum(used.map((deposit) => books.balance(deposit))));
    const endsOn = daysLeft && fromFirstDay(daysLeft);
    const isOver = endsOn && endsOn < today();
    if (isOver || usesLeft === 0 || (amountLeft && amountLeft.lt(least))) return [];
    const usual = ratesFor(least, currency)?.find((one) => one.tenor === tenor)?.rate ?? 0;
    return {
      id,
      name,
      tenor,
      takes,
      currency,
      activity: fillIn(offer.activity, { amount: moneyText(reserveIn(currency), currency, market) }),
      rate: new Big(offer.more).plus(usual),
      isUnlocked: offer.isUnlocked(customer, currency),
      ...(endsOn && { endsOn }),
      ...(usesLeft && { usesLeft }),
      ...(amountLeft && { amountLeft }),
    };
  });
}

export const keepsRate = (id: string | undefined): boolean =>
  offers.some((offer) => offer.id === id && offer.locksRate);

/** At the rates of the day, unless its offer keeps its own for the same time again. */
export function rateAfterRenewal(books: Books, deposit: Deposit, tenor: Tenor): string {
  const { currency, term } = deposit;
  const isKept = keepsRate(term.offerId) && tenor === tenorOf(term);
  const usual = ratesFor(books.balance(deposit), currency)?.find((one) => one.tenor === tenor);
  return isKept || !usual ? term.rate : usual.rate.toFixed();
}

const daysNew = 30;

/** What has come from elsewhere lately, in this currency, and stands in no deposit as new money yet. */
export function newMoneyOf(books: Books, relationship: Relationship, currency: string): Big {
  const since = addDays(today(), -daysNew);
  // What comes back from a deposit that he has ended was here before.
  const known = [...books.accounts(), ...books.closedAccounts('current', 'savings', 'deposit')];
  const own = new Set(known.map(({ name }) => name));
  const accounts = books
    .accounts('current', 'savings')
    .filter((one) => one.relationship === relationship && one.currency === currency);
  // What a security has brought when it was sold was here, too, and so was what the bank itself has paid. What is still
  // on its way may never come.
  const wasHere = ({ counterpart, description }: Posting) =>
    own.has(counterpart) || counterpart === ownBank.name || description === `Sale of ${counterpart}`;
  const received = accounts
    .flatMap((account) => books.postings(account))
    .filter((one) => one.amount.gt(0) && one.date >= since && !one.isPending && !wasHere(one));
  const placed = [...depositsOf(books), ...certificatesOf(books)]
    .filter(({ term }) => term.isNewMoney && term.openedOn >= since)
    .map((deposit) => exchange(books.balance(deposit), deposit.currency, currency));
  const left = sum(received.map(({ amount }) => amount)).minus(sum(placed));
  const balance = sum(accounts.map((account) => books.available(account)));
  return atLeastNothing(smallest(left, balance));
}
