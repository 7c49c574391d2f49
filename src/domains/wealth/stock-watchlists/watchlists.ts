/** What customers may call their watchlists of shares, and how the shares of one are shown. */
import { readPattern } from '#base/pattern';
import { holdsWords } from '#base/text';
import type { LumoraRules } from '#core/stores/global-config';
import { byChange } from '../shared/stock-lines';
import type { NamedStock, PricedStock, StockWatchlist } from '../shared/stock-records';

/** What is wrong with the name of a new list, or with a list's new name, as the bank would say it. */
export function faultInName(
  typed: string,
  others: readonly StockWatchlist[],
  { functionsEligible }: LumoraRules,
): 'BAD_NAME' | 'NAME_TAKEN' | undefined {
  const name = typed.trim();
  const { watchListNameReg = '' } = functionsEligible?.eBrokerageLumoraRule ?? {};
  if (!name || readPattern(watchListNameReg)?.test(name) === false) return 'BAD_NAME';
  const isTaken = others.some(({ watchlistName }) => watchlistName.toLowerCase() === name.toLowerCase());
  return isTaken ? 'NAME_TAKEN' : undefined;
}

/** "latest": as the bank gives them. */
const sorted = {
  latest: () => 0,
  name: (one, other) => one.stockName.localeCompare(other.stockName),
  rise: byChange(1),
  fall: byChange(-1),
} satisfies Readonly<Record<string, (one: PricedStock, other: PricedStock) => number>>;

export type Order = keyof typeof sorted;
export const orders = Object.keys(sorted) as readonly Order[];

export interface View {
  readonly order: Order;
  readonly words: string;
}

export const arranged = (stocks: readonly PricedStock[], { order, words }: View): readonly PricedStock[] =>
  stocks
    .filter(({ stockName, stockCode }) => holdsWords(`${stockName} ${stockCode}`, words))
    .toSorted(sorted[order]);

/** What has been picked and is not on offer any longer comes first, so that it can be given up. */
export const withPicked = (
  offered: readonly NamedStock[],
  picked: readonly NamedStock[],
): readonly NamedStock[] => [
  ...picked.filter(({ stockCode }) => offered.every((one) => one.stockCode !== stockCode)),
  ...offered,
];

/** The share taken out if it is among them, and added if not. */
export const toggledStock = (picked: readonly NamedStock[], stock: NamedStock): readonly NamedStock[] => {
  const others = picked.filter(({ stockCode }) => stockCode !== stock.stockCode);
  return others.length < picked.length ? others : [...picked, stock];
};
