/** Bills, and which of them the customer has paid. */
import Big from 'big.js';
import type { Day } from '#base/days';
import { currencyDecimals } from '#base/money';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { barcodeOf, billerIn } from './billers';
import type { Customer } from './customers';
import { fromFirstDay } from './first-day';
import type { Payee } from './records';

export interface Bill {
  readonly barcode: string;
  /** The company's. */
  readonly name: string;
  /** By which the company knows its customer. */
  readonly number: string;
  readonly amount: Big;
}

export function billWith({ currency }: Market, barcode = ''): Bill {
  const { amount, ...biller } = billerIn(barcode);
  return { barcode, ...biller, amount: new Big(`${amount}e-${currencyDecimals(currency)}`) };
}

/** Companies send some to the bank, too. Their amounts are in the first market's money. */
const sent: readonly (readonly [name: string, number: string, amount: number, dueInDays: number])[] = [
  ['Riverside Water', '310558820', 890.15, 6],
  ['City Power', '880214467', 2310.8, 9],
  ['City Power', '880214467', 1985.35, 39],
];

/** By their bar codes. */
const paid = remember((_customer: Customer) => new Set<string>());

/** Paid, or about to be: whoever deletes the planned payment can pay it again. */
export const isSettled = (customer: Customer, { barcode }: Pick<Bill, 'barcode'>): boolean =>
  paid(customer).has(barcode) || customer.books.scheduled.some(({ bill }) => bill === barcode);

type Debtor = Pick<Payee, 'name' | 'number'>;

const sentTo = ({ name, number }: Debtor) => sent.filter(([of, to]) => of === name && to === number);

/** The company tells the bank what it wants of him. */
export const sendsBills = (payee: Debtor): boolean => sentTo(payee).length > 0;

/** What the company still wants of the customer, the most urgent first. */
export const openBillsOf = (
  customer: Customer,
  market: Market,
  payee: Debtor,
): readonly (Bill & { readonly dueOn: Day })[] =>
  sentTo(payee)
    .map(([name, number, figure, dueInDays]) => {
      const coins = new Big(`${figure}e${currencyDecimals(market.currency)}`).times(market.priceLevel);
      const bill = billWith(market, barcodeOf(name, coins.toFixed(0), number));
      return { ...bill, dueOn: fromFirstDay(dueInDays) };
    })
    .filter((bill) => !isSettled(customer, bill));

/** A bill is paid once, whichever way. */
export function checkUnpaid(customer: Customer, bill: Bill): void {
  if (isSettled(customer, bill))
    throw new Refusal('PAID_ALREADY', 'You have paid this bill, or planned to pay it.', {
      details: { transID: 'duplicateTransaction' },
    });
}

export const markPaid = (customer: Customer, { barcode }: Pick<Bill, 'barcode'>): void =>
  void paid(customer).add(barcode);
