/** The tranches in which the bank takes certificates of deposit. Each has its time, pays interest in its own way, and has so much room. */
import Big from 'big.js';
import { addMonths, today } from '#base/days';
import { Refusal } from '../refusal';
import { sum } from './amounts';
import type { Books } from './books';
import type { Customer } from './customers';
import { newMoneyOf } from './deposit-offers';
import { certificatesOf, leastIn, openDeposit, rateFor } from './deposits';
import type { Account, Term } from './records';

/** How each is written in the languages of the market. The app knows them by their places here. */
export const frequencies: Readonly<
  Record<Term['interestPaid'], { readonly en: string; readonly zh: string }>
> = {
  halfYearly: { en: 'Half-yearly', zh: '每半年' },
  monthly: { en: 'Monthly', zh: '每月' },
  atMaturity: { en: 'At maturity', zh: '到期時' },
  quarterly: { en: 'Quarterly', zh: '每季' },
  yearly: { en: 'Yearly', zh: '每年' },
};

interface Tranche {
  readonly id: string;
  readonly months: number;
  readonly interestPaid: Term['interestPaid'];
  /** Percent a year that it earns more than a time deposit for a year. */
  readonly more: string;
  /** For how many times the least amount it has room, for all customers together. */
  readonly size: number;
}

const tranches: readonly Tranche[] = [
  { id: 'CD24Y', months: 24, interestPaid: 'yearly', more: '0.45', size: 60 },
  { id: 'CD24H', months: 24, interestPaid: 'halfYearly', more: '0.4', size: 60 },
  { id: 'CD12M', months: 12, interestPaid: 'monthly', more: '0.1', size: 40 },
  { id: 'CD24M', months: 24, interestPaid: 'monthly', more: '0.3', size: 40 },
  { id: 'CD12Q', months: 12, interestPaid: 'quarterly', more: '0.15', size: 40 },
  { id: 'CD06L', months: 6, interestPaid: 'atMaturity', more: '0', size: 4 },
  { id: 'CD12L', months: 12, interestPaid: 'atMaturity', more: '0.25', size: 80 },
];

export const trancheRate = ({ more }: Tranche, currency: string): string =>
  new Big(rateFor(currency, 12)).plus(more).toFixed();

/** A certificate is taken in such steps. */
export const unitIn = (currency: string): Big => leastIn(currency).div(5);

/** What is left of it. */
export const roomIn = ({ id, size }: Tranche, customers: readonly Customer[], currency: string): Big => {
  const taken = customers.flatMap(({ books }) =>
    certificatesOf(books)
      .filter((one) => one.currency === currency && one.term.trancheId === id)
      .map((one) => books.balance(one)),
  );
  return leastIn(currency).times(size).minus(sum(taken));
};

/** Those that still have room. */
export const openTranches = (customers: readonly Customer[], currency: string): readonly Tranche[] =>
  tranches.filter((tranche) => roomIn(tranche, customers, currency).gte(leastIn(currency)));

export interface CertificateWish {
  readonly tranche: Tranche;
  readonly from: Account;
  readonly amount: Big;
}

/** Refuses what the tranche does not take. Only money that is new to the bank will do. */
export function checkWish(
  books: Books,
  { tranche, from, amount }: CertificateWish,
  customers: readonly Customer[],
) {
  const { currency, relationship } = from;
  if (amount.lt(leastIn(currency)) || !amount.mod(unitIn(currency)).eq(0))
    throw new Refusal('WRONG_AMOUNT', 'We do not take this amount.');
  if (amount.gt(roomIn(tranche, customers, currency)))
    throw new Refusal('NO_ROOM', 'There is less left of this offer by now. Please choose a smaller amount.');
  if (amount.gt(newMoneyOf(books, relationship, currency)))
    throw new Refusal('NOT_FRESH', 'Not all of this money is new to us.');
  books.checkFunds(from, amount);
}

/** Begins today. When it is due, the money goes back to where it has come from. */
export const termOf = ({ tranche, from }: CertificateWish): Term => ({
  openedOn: today(),
  maturesOn: addMonths(today(), tranche.months),
  rate: trancheRate(tranche, from.currency),
  interestPaid: tranche.interestPaid,
  payOutTo: from,
  isNewMoney: true,
  trancheId: tranche.id,
});

/** Gives the reference. */
export function takeCertificate(books: Books, wish: CertificateWish, customers: readonly Customer[]): string {
  checkWish(books, wish, customers);
  return openDeposit(books, wish.from, wish.amount, termOf(wish));
}
