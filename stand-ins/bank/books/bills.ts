/** Bills, and which of them the customer has paid. */
import Big from 'big.js';
import { addDays, type Day, today } from '#base/days';
import { currencyDecimals } from '#base/money';
import type { Market } from '../markets';
import { Refusal } from '../refusal';
import { remember } from '../sessions';
import { barcodeOf, billerIn } from './billers';
import type { Customer } from './customers';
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
];

/** By their bar codes. */
const paid = remember((_customer: Customer) => new Set<string>());

/** What the company still wants of the customer. */
export function openBillOf(
  customer: Customer,
  market: Market,
  payee: Pick<Payee, 'name' | 'number'>,
): (Bill & { readonly dueOn: Day }) | undefined {
  const found = sent.find(([name, number]) => name === payee.name && number === payee.number);
  if (!found) return undefined;
  const [name, number, figure, dueInDays] = found;
  const coins = new Big(`${figure}e${currencyDecimals(market.currency)}`).times(market.priceLevel);
  const bill = billWith(market, barcodeOf(name, coins.toFixed(0), number));
  return paid(customer).has(bill.barcode) ? undefined : { ...bill, dueOn: addDays(today(), dueInDays) };
}

/** A bill is paid once, whichever way. */
export function checkUnpaid(customer: Customer, { barcode }: Bill): void {
  if (paid(customer).has(barcode))
    throw new Refusal('PAID_ALREADY', 'You have paid this bill already.', {
      details: { transID: 'duplicateTransaction' },
    });
}

export const markPaid = (customer: Customer, { barcode }: Bill): void => void paid(customer).add(barcode);
