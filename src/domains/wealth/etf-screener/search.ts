/** Which exchange-traded funds a customer wants to see, and in which order. */
import Big from 'big.js';
import type { Decimal } from '#base/money';
import type { ListSearch } from '../shared/found-list';
import { marketBy, marketIdOf } from '../shared/stock-records';
import {
  type Dimension,
  dimensions,
  type EtfKey,
  type EtfMarket,
  type EtfRange,
  type EtfRow,
  type EtfWish,
  type Limits,
  type Measure,
  measures,
  type SortOption,
  type SortOrder,
} from './etf-data';

/** What he ranks one market's funds by. "all": nothing. */
export const rankings = ['perform', 'turnover', 'gainer'] as const;
export type Ranking = (typeof rankings)[number] | 'all';

/** Limits that he has not changed are missing. */
export interface Choices extends Readonly<Record<Dimension, readonly string[]>> {
  readonly limits: Partial<Limits>;
}

export const everything: Choices = {
  regions: [],
  assetClasses: [],
  issuers: [],
  exchanges: [],
  currencies: [],
  limits: {},
};

export interface Search extends ListSearch<EtfRow> {
  selected: Ranking;
  sortOption?: SortOption;
  sortOrder: SortOrder;
  /** Missing until he ranks funds, or filters them. */
  marketSelected?: EtfMarket;
  choices: Choices;
  /** Missing until the bank has told it. */
  range?: EtfRange;
  /** What he has taken out of the list. */
  removed: readonly EtfKey[];
}

export const newSearch = (): Search => ({
  keyword: '',
  selected: 'all',
  sortOrder: 'DESC',
  choices: everything,
  removed: [],
});

const sortOf: Readonly<Record<Ranking, SortOption | undefined>> = {
  all: undefined,
  perform: 'Performance',
  turnover: 'Turnover',
  gainer: 'Gain',
};

type Order = Pick<Search, 'selected' | 'sortOption' | 'sortOrder'>;

/** A second tap on a ranking gives it up: all funds show, in the order in which they are. */
export const changeSelected = ({ selected, sortOption, sortOrder }: Order, tapped: Ranking): Order =>
  tapped === selected
    ? { selected: 'all', sortOption, sortOrder }
    : { selected: tapped, sortOption: sortOf[tapped], sortOrder: 'DESC' };

/** Sorted by something else, the funds are no longer ranked. */
export const sortedBy = ({ selected, sortOrder }: Order, sortOption: SortOption): Order => ({
  selected: sortOf[selected] === sortOption ? selected : 'all',
  sortOption,
  sortOrder,
});

const marketsWith = (exchanges: readonly string[]): readonly EtfMarket[] =>
  (['US', 'HK', 'SG'] as const).filter(
    (market) => !exchanges.length || exchanges.some((one) => marketIdOf(marketBy(one)) === market),
  );

/** Of the exchanges that he has chosen. In Hong Kong, its own market comes first. */
export function sortMarket(exchanges: readonly string[], country: string): readonly EtfMarket[] {
  const markets = marketsWith(exchanges);
  const isFirst = (market: EtfMarket) => country.toUpperCase() === 'HK' && market === 'HK';
  return [...markets.filter(isFirst), ...markets.filter((market) => !isFirst(market))];
}

/** The first of those on whose exchanges he wants to see funds. */
export const changeSelectedMarket = (exchanges: readonly string[]): EtfMarket =>
  marketsWith(exchanges)[0] ?? 'SG';

/** How many filters are active. */
export const filtersIn = ({ choices, removed }: Pick<Search, 'choices' | 'removed'>): number =>
  dimensions.filter((dimension) => choices[dimension].length > 0).length +
  measures.filter((measure) => choices.limits[`${measure}min`] ?? choices.limits[`${measure}max`]).length +
  (removed.length > 0 ? 1 : 0);

export function wishOf({
  selected,
  sortOption,
  sortOrder,
  marketSelected,
  choices,
  removed,
}: Search): EtfWish {
  const { limits, ...chosen } = choices;
  return {
    ...chosen,
    ...limits,
    ...(sortOption && { sortOption }),
    sortOrder,
    ...(selected !== 'all' && { market: marketSelected }),
    removed,
  };
}

// From a lowest to a highest value

export type Ends = readonly [low: Decimal, high: Decimal];

/** Nothing where the bank has told no limits. */
export function endsOf(measure: Measure, limits: Partial<Limits>): Ends | undefined {
  const { [`${measure}min` as const]: low, [`${measure}max` as const]: high } = limits;
  return low && high ? [low, high] : undefined;
}

/** Either end may be the higher one. What narrows nothing down is left out. */
export function limitsFor(measure: Measure, [one, other]: Ends, [least, most]: Ends): Partial<Limits> {
  const [low, high] = new Big(one).gt(other) ? [other, one] : [one, other];
  return {
    ...(new Big(low).gt(least) && { [`${measure}min`]: low }),
    ...(new Big(high).lt(most) && { [`${measure}max`]: high }),
  };
}
