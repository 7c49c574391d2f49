import { listedOrNone } from '#base/told';

/** A share, as it goes from one page to another. */
export interface Stock {
  readonly stockCode: string;
  readonly stockName: string;
  readonly stockCurrency: string;
}

/** Of one whose code was typed there may be nothing else. */
export const stockIn = ({
  stockCode = '',
  stockName = stockCode,
  stockCurrency = '',
}: Partial<Stock>): Stock => ({ stockCode, stockName, stockCurrency });

export const stocksIn = <Entry extends Partial<Stock>>(
  entries: ArrayLike<Entry> | undefined,
): readonly (Entry & Stock)[] =>
  listedOrNone('stockCode', entries).map((entry) => ({ ...entry, ...stockIn(entry) }));

/** Something to buy or to sell, from a quote or a holding. */
export interface TradeStart {
  readonly action: 'BUY' | 'SELL';
  readonly stock: Stock;
  /** For who comes from what he holds: its place in that list. */
  readonly heldAt?: number;
}
