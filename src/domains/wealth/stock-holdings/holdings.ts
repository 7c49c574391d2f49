/** Which of the customer's shares show, in what order, and what they are worth. */
import Big from 'big.js';
import { holdsWords } from '#base/text';
import type { StockHolding } from '../shared/stock-records';
import { converted, type CrossRates } from '../shared/exchange-rates';
import { byChange } from '../shared/stock-lines';

/** By how their prices have moved since yesterday. Where nobody knows, by neither. */
const movements = {
  all: () => true,
  gains: (change) => change > 0,
  losses: (change) => change < 0,
} satisfies Readonly<Record<string, (change: number) => boolean>>;

export type Movement = keyof typeof movements;

const sorted = {
  code: (one, other) => one.stockCode.localeCompare(other.stockCode),
  name: (one, other) => one.stockName.localeCompare(other.stockName),
  gain: byChange(1),
  loss: byChange(-1),
} satisfies Readonly<Record<string, (one: StockHolding, other: StockHolding) => number>>;

export type Order = keyof typeof sorted;

export interface View {
  readonly words: string;
  readonly movement: Movement;
  readonly order: Order;
}

export const arranged = (
  holdings: readonly StockHolding[],
  { words, movement, order }: View,
): readonly StockHolding[] =>
  holdings
    .filter(
      (holding) =>
        holdsWords(`${holding.stockName} ${holding.stockCode}`, words) &&
        movements[movement](Number(holding.percentageChange)),
    )
    .toSorted(sorted[order]);

/** In this currency. Nothing where its price or the rate is not known. */
export const worthIn = (
  { marketValue, currencyCode }: StockHolding,
  currency: string,
  rates: CrossRates,
): Big | undefined => converted(marketValue, currencyCode, currency, rates);

/** Nothing unless the worth of each is known: a sum of some would mislead. */
export function totalIn(
  holdings: readonly StockHolding[],
  currency: string,
  rates: CrossRates,
): Big | undefined {
  const amounts = holdings.map((holding) => worthIn(holding, currency, rates));
  const known = amounts.filter((amount) => amount !== undefined);
  return known.length === amounts.length
    ? known.reduce((all, amount) => all.plus(amount), new Big(0))
    : undefined;
}
