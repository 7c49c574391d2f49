import type { FlowReply } from '#base/flow';
import { showPrice, showQuantity, writePrice } from '../frame/prices';
import type { FoundStock } from '../search/search';
import { texts } from './texts';

interface Value {
  readonly value?: string;
}

interface Offer {
  readonly price: string;
  readonly quantity: string;
}

export interface Quote extends FlowReply, FoundStock {
  readonly lastValue?: Value;
  /** Since yesterday, in percent. */
  readonly change?: string;
  readonly bidValue?: Value;
  readonly askValue?: Value;
  /** Yesterday's. */
  readonly closeValue?: Value;
  readonly highValue?: Value;
  readonly lowValue?: Value;
  readonly lotSize?: Value;
  /** What is wanted and on offer, where the market tells. */
  readonly bidTable?: readonly Offer[];
  readonly askTable?: readonly Offer[];
}

const labels = [
  ['bidValue', texts.bid],
  ['askValue', texts.ask],
  ['closeValue', texts.close],
  ['highValue', texts.high],
  ['lowValue', texts.low],
] as const;

export function detailsOf(quote: Quote): object {
  const { stockCurrency, lotSize, bidTable, askTable } = quote;
  const price = (amount: string) => showPrice(amount, stockCurrency);
  const rows = (offers: readonly Offer[]) =>
    offers.map((one) => ({ price: writePrice(one.price), quantity: showQuantity(one.quantity) }));
  return {
    facts: [
      ...labels.flatMap(([name, label]) => {
        const value = quote[name]?.value;
        return value ? [{ label, value: price(value) }] : [];
      }),
      ...(lotSize?.value ? [{ label: texts.lot, value: showQuantity(lotSize.value) }] : []),
    ],
    depth: [
      ...(bidTable ? [{ title: texts.toBuy, rows: rows(bidTable) }] : []),
      ...(askTable ? [{ title: texts.toSell, rows: rows(askTable) }] : []),
    ],
  };
}
