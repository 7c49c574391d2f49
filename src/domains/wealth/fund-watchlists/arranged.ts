/** How watchlists and their funds are shown. */
import { holdsWords } from '#base/text';
import { returnIn } from '../shared/fund-lines';
import type { ListedFund } from '../shared/fund-records';
import type { FundWatchlist } from './watchlists';

/** Months. The market's texts name those that it offers. */
export const periods = { '1m': 1, '6m': 6, '1y': 12, '2y': 24, '3y': 36, '5y': 60, '10y': 120 } as const;
export type Period = keyof typeof periods;

/** "last_traded_time": as the bank gives them. */
export const orders = ['last_traded_time', 'return', 'name'] as const;
export type Order = (typeof orders)[number];

export interface View {
  readonly period: Period;
  readonly order: Order;
  readonly words: string;
}

export const usualView: Pick<View, 'period' | 'order'> = { period: '3y', order: 'last_traded_time' };

/** Funds that are too young for the period come last. */
export function arranged(
  funds: readonly ListedFund[],
  { period, order, words }: View,
): readonly ListedFund[] {
  const found = funds.filter(({ fundName }) => holdsWords(fundName, words));
  if (order === 'last_traded_time') return found;
  if (order === 'name') return found.toSorted((one, other) => one.fundName.localeCompare(other.fundName));
  const earned = (fund: ListedFund) => Number(returnIn(fund, periods[period]) ?? -Infinity);
  return found.toSorted((one, other) => earned(other) - earned(one) || 0);
}

/** Each page says in its own words how many funds a list has. */
interface CountWords {
  readonly Txt_MFWatchlist_FundCount: string;
}

export const fundCount = (count: number, words: CountWords): string =>
  `${count}${words.Txt_MFWatchlist_FundCount}`;

export const sizeOf = ({ totalFundCount: count }: FundWatchlist, words: CountWords): string | undefined =>
  count === undefined ? undefined : fundCount(count, words);
