import type { EntryOf, StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { showPrice, showQuantity, writePrice } from '../frame/prices';
import type { Stock } from '../frame/stock';
import { texts } from './texts';

type Told = StepReply<'ebrkQuoteList/ktro_ebrk_quickquoteresult', 'getStockDetails'>;

export type Quote = Told & Stock;

/** What the bank leaves out of the share itself is known from where the customer has found it. */
export const quoteOf = (stock: Stock, told: Told): Quote => ({ ...stock, ...told });

type Value = 'lastValue' | 'bidValue' | 'askValue' | 'closeValue' | 'highValue' | 'lowValue' | 'lotSize';

/** Nothing where the bank doesn't say it, in whichever way. */
export const valueIn = (quote: Quote | undefined, name: Value): Decimal | undefined =>
  readDecimal(quote?.[name]?.value);

const labels = [
  ['bidValue', texts.bid],
  ['askValue', texts.ask],
  ['closeValue', texts.close],
  ['highValue', texts.high],
  ['lowValue', texts.low],
] as const;

export function detailsOf(quote: Quote): object {
  const { stockCurrency, bidTable, askTable } = quote;
  const rows = (offers: readonly EntryOf<Told['bidTable']>[]) =>
    offers.map((one) => ({ price: writePrice(one.price), quantity: showQuantity(one.quantity) }));
  const lot = valueIn(quote, 'lotSize');
  return {
    facts: [
      ...labels.flatMap(([name, label]) => {
        const value = valueIn(quote, name);
        return value ? [{ label, value: showPrice(value, stockCurrency) }] : [];
      }),
      ...(lot ? [{ label: texts.lot, value: showQuantity(lot) }] : []),
    ],
    depth: [
      ...(bidTable ? [{ title: texts.toBuy, rows: rows(bidTable) }] : []),
      ...(askTable ? [{ title: texts.toSell, rows: rows(askTable) }] : []),
    ],
  };
}
