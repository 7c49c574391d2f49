/** By what customers narrow the list of funds down. */
import type { Decimal } from '#base/money';
import type { FundWish } from '../shared/fund-records';
import { type Dimension, dimensions } from '../fund-search/public';

export type { Dimension };
export const allDimensions = Object.keys(dimensions) as readonly Dimension[];

/** So many can be chosen of each. */
export const mostOf: Readonly<Record<Dimension, number>> = {
  assetTypes: 3,
  currencies: 5,
  regions: 3,
  sectors: 3,
  fundHouses: 3,
};

/** What can be chosen on the page itself: the empty text stands for all. */
export type Chosen = 'distributionTypes' | 'distributionFrequencies' | 'starRatings';

/** Where nothing is chosen, all funds show. Lists are sorted, so that alike choices are the same. */
export interface Refinement extends Readonly<Record<Dimension | Chosen, readonly string[]>> {
  /** A group that the bank has put together: "ONE_DOLLAR", "ESG" or "FOCUS". */
  readonly tag: string;
  /** Of the smallest order: whole amounts. */
  readonly minimum: string;
  readonly maximum: string;
}

export const everything: Refinement = {
  assetTypes: [],
  currencies: [],
  regions: [],
  sectors: [],
  fundHouses: [],
  distributionTypes: [],
  distributionFrequencies: [],
  starRatings: [],
  tag: '',
  minimum: '',
  maximum: '',
};

export const isSame = (one: Refinement, other: Refinement): boolean =>
  JSON.stringify(one) === JSON.stringify(other);

export const countOf = (choices: Refinement): number =>
  Object.values(choices).filter((choice: string | readonly string[]) => choice.length > 0).length;

/** Nothing more can be added to a full list. Tapping "all" empties it. */
export function withOption(choices: Refinement, dimension: Dimension, code: string): Refinement {
  const chosen = choices[dimension];
  if (!code) return { ...choices, [dimension]: [] };
  if (chosen.includes(code)) return { ...choices, [dimension]: chosen.filter((one) => one !== code) };
  return isFull(choices, dimension) ? choices : { ...choices, [dimension]: [...chosen, code].sort() };
}

export const isFull = (choices: Refinement, dimension: Dimension): boolean =>
  choices[dimension].length >= mostOf[dimension];

/** Of several chips, in the order in which they were tapped: whoever taps "all" last wants all. */
export const withoutAll = (tapped: readonly string[]): readonly string[] =>
  tapped.at(-1) === '' ? [] : tapped.filter(Boolean).toSorted();

/** Anything but a whole amount above zero is none. Funds from one dollar are no longer meant where it is another one. */
export function withAmount(choices: Refinement, end: 'minimum' | 'maximum', typed: string): Refinement {
  const amount = Number.parseInt(typed, 10) || 0;
  const tag = choices.tag === 'ONE_DOLLAR' && amount !== 1 ? '' : choices.tag;
  return { ...choices, tag, [end]: amount > 0 ? String(amount) : '' };
}

export function wishFor(choices: Refinement): FundWish {
  const { starRatings, tag, minimum, maximum, ...lists } = choices;
  return {
    ...lists,
    starRatings: starRatings.map(Number),
    ...(tag && { tag }),
    ...(minimum && { minimumAmountFrom: minimum as Decimal }),
    ...(maximum && { minimumAmountUpTo: maximum as Decimal }),
  };
}
