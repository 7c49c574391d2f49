import type { StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { showPrice, showQuantity, writePrice } from '../frame/prices';
import { type Stock, stockIn } from '../frame/stock';
import { texts } from './texts';

type Told = StepReply<'ebrkQuoteList/ktro_ebrk_quickquoteresult', 'getStockDetails'>;

/** What the share costs now. Some markets tell less than others. */
export interface Quote extends Stock {
  readonly last?: Decimal;
  readonly bid?: Decimal;
  readonly ask?: Decimal;
  /** Yesterday's last price, and what has become of it since, in percent. */
  readonly close?: Decimal;
  readonly change?: Decimal;
  readonly high?: Decimal;
  readonly low?: Decimal;
  /** It is traded in multiples of this. Without it: in any number. */
  readonly lot?: Decimal;
  readonly wanted?: readonly Offer[];
  readonly offered?: readonly Offer[];
}

/** So many at this price. */
interface Offer {
  readonly price?: Decimal;
  readonly quantity?: Decimal;
}

const offersIn = (offers: Told['bidTable']): readonly Offer[] | undefined =>
  offers?.map(({ price, quantity }) => ({ price: readDecimal(price), quantity: readDecimal(quantity) }));

/** Nobody can trade in lots of none. */
function lotIn(told?: Told['lotSize']): Decimal | undefined {
  const lot = readDecimal(told?.value);
  return Number(lot) > 0 ? lot : undefined;
}

/** What the bank leaves out of the share itself is known from where the customer has found it. */
export const quoteOf = (stock: Stock, told: Told): Quote => ({
  ...stockIn({ ...stock, ...told }),
  last: readDecimal(told.lastValue?.value),
  bid: readDecimal(told.bidValue?.value),
  ask: readDecimal(told.askValue?.value),
  close: readDecimal(told.closeValue?.value),
  change: readDecimal(told.change),
  high: readDecimal(told.highValue?.value),
  low: readDecimal(told.lowValue?.value),
  lot: lotIn(told.lotSize),
  wanted: offersIn(told.bidTable),
  offered: offersIn(told.askTable),
});

export function detailsOf({ stockCurrency, lot, wanted, offered, ...quote }: Quote): object {
  const price = (label: string, value?: Decimal) => ({ label, value: showPrice(value, stockCurrency) });
  const rows = (offers: readonly Offer[]) =>
    offers.map((one) => ({ price: writePrice(one.price), quantity: showQuantity(one.quantity) }));
  return {
    facts: [
      price(texts.bid, quote.bid),
      price(texts.ask, quote.ask),
      price(texts.close, quote.close),
      price(texts.high, quote.high),
      price(texts.low, quote.low),
      { label: texts.lot, value: showQuantity(lot) },
    ],
    depth: [
      ...(wanted ? [{ title: texts.toBuy, rows: rows(wanted) }] : []),
      ...(offered ? [{ title: texts.toSell, rows: rows(offered) }] : []),
    ],
  };
}
