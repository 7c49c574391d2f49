/** What an investor looks for among the bank's bonds. */
import Big from 'big.js';
import { type Decimal, showPercent, type Signs } from '#base/money';
import { yearOf } from '#base/days';
import { joined } from '#base/text';
import { lookUp } from '#base/words';
import { toggled } from '#lumora/primitives/core/selection';
import type { BondCategory, BondDimension, BondMeasure, BondRecord, BondWish } from '../shared/bond-records';
import type { ListSearch } from '../shared/found-list';
import type { Texts } from './texts';

/** Where nothing is chosen, all bonds show. */
export type Choices = Omit<
  BondWish,
  'keyword' | 'category' | 'sortBy' | 'sortByDirection' | 'nextStartIndex'
>;

/** Apart from currencies, which everybody has in mind. */
export const dimensions = [
  'couponTypes',
  'riskRatings',
  'issuers',
  'sectors',
  'countries',
  'couponFrequencies',
] as const satisfies readonly BondDimension[];

export const features = ['isInvestmentGrade', 'isCallable', 'isForProfessionals'] as const;

/** Among chips, it stands for all currencies. */
export const allCurrencies = '';

/**
 * Which chips of currencies are ticked after a tap on one.
 * @param marksEach With "all", each of them is ticked and cleared. Elsewhere, "all" stands alone.
 */
export function currenciesAfter(
  tapped: string,
  chosen: readonly string[],
  currencies: readonly string[],
  marksEach: boolean,
): readonly string[] {
  if (tapped === allCurrencies) {
    if (chosen.includes(allCurrencies)) return [];
    return marksEach ? [allCurrencies, ...currencies] : [allCurrencies];
  }
  const others = toggled(
    chosen.filter((one) => one !== allCurrencies),
    tapped,
  );
  return currencies.every((one) => others.includes(one)) ? [allCurrencies, ...others] : others;
}

/** In years, percent a year, or for 100 of a bond. */
export const measures = [
  'tenor',
  'yieldToMaturity',
  'yieldToCall',
  'coupon',
  'buyPrice',
] as const satisfies readonly BondMeasure[];

export interface Range {
  readonly minimum?: Decimal;
  readonly maximum?: Decimal;
}

export const sortOrders = {
  yield: { sortBy: 'yieldToMaturity', sortByDirection: 'DESCENDING' },
  coupon: { sortBy: 'coupon', sortByDirection: 'DESCENDING' },
  shortest: { sortBy: 'tenor', sortByDirection: 'ASCENDING' },
  longest: { sortBy: 'tenor', sortByDirection: 'DESCENDING' },
  cheapest: { sortBy: 'buyPrice', sortByDirection: 'ASCENDING' },
  volume: { sortBy: 'volume', sortByDirection: 'DESCENDING' },
} as const satisfies Readonly<Record<string, Pick<BondWish, 'sortBy' | 'sortByDirection'>>>;

export type SortOrder = keyof typeof sortOrders;

/** @param volume What the market calls the bonds in which most is dealt: there, they are a category. */
export const sortNamesIn = (
  { Orders }: Texts['eBondsSort_100'],
  volume = '',
): Readonly<Record<SortOrder, string>> => ({ ...Orders, volume });

export const directionOf = (order: SortOrder, texts: Texts['eBondsSort_100']): string =>
  sortOrders[order].sortByDirection === 'DESCENDING' ? texts.Txt_eBondsSort_highTolow : texts.Txt_LowToHigh;
export type Category = Exclude<BondCategory, 'Watchlist'>;

/** In which order the bonds of each category come first. */
const categories: Readonly<Record<Category, SortOrder>> = {
  TopPicks: 'yield',
  All: 'yield',
  HighYield: 'yield',
  InvestmentGrade: 'coupon',
  ShortTenor: 'shortest',
};

/** The others are the bank's own choice. */
export const kinds = ['All', 'HighYield', 'InvestmentGrade', 'ShortTenor'] as const;

const isCategory = (name: string): name is Category => Object.hasOwn(categories, name);

/** As an address has it. The bank's own choice has two names there. */
export const categoryNamed = (name: string | null): Category => {
  if (name === 'OFFER') return 'TopPicks';
  return name && isCategory(name) ? name : 'All';
};

export interface BondSearch extends ListSearch<BondRecord> {
  category: Category;
  sortBy: SortOrder;
  choices: Choices;
}

export const newSearch = (category: Category): BondSearch => ({
  category,
  keyword: '',
  sortBy: categories[category],
  choices: {},
});

export const wishOf = ({ category, keyword, sortBy, choices }: BondSearch): BondWish => ({
  ...choices,
  category,
  keyword,
  ...sortOrders[sortBy],
});

/** How many filters are active. */
export const filtersIn = ({ ranges = {}, creditRating = {}, ...choices }: Choices): number =>
  [...Object.values(choices), ...Object.values(ranges), creditRating].filter(narrows).length;

const narrows = (chosen: unknown): boolean =>
  typeof chosen === 'object' && chosen !== null
    ? Object.values(chosen).some((one) => one !== undefined)
    : chosen !== undefined;

/**
 * What is wrong with a range, and at which end.
 * @param edited The end at which he has typed last: there he puts it right.
 */
export function faultIn({ minimum, maximum }: Range, edited: keyof Range = 'maximum') {
  const isNothing = (end?: Decimal) => end !== undefined && new Big(end).lte(0);
  if (isNothing(minimum)) return { end: 'minimum', reason: 'none' } as const;
  if (isNothing(maximum)) return { end: 'maximum', reason: 'none' } as const;
  if (minimum === undefined || maximum === undefined || new Big(minimum).lt(maximum)) return undefined;
  return { end: edited, reason: edited === 'maximum' ? 'tooLow' : 'tooHigh' } as const;
}

/** "2 years to 5 years", "from 3%". */
export function between(
  minimum: string | undefined,
  maximum: string | undefined,
  {
    Txt_eBondsSort_To,
    Txt_eBondsFilter_Greater_Than,
    Txt_eBondsFilter_Small_Than,
  }: Texts['eBondsFilter_100'],
): string {
  if (minimum && maximum) return `${minimum} ${Txt_eBondsSort_To} ${maximum}`;
  if (minimum) return `${Txt_eBondsFilter_Greater_Than} ${minimum}`;
  return maximum ? `${Txt_eBondsFilter_Small_Than} ${maximum}` : '';
}

export function withUnit(
  measure: BondMeasure,
  value: string,
  { Txt_eBondsSort_Year }: Texts['eBondsFilter_100'],
): string {
  if (measure === 'tenor') return `${value} ${Txt_eBondsSort_Year}`;
  return measure === 'buyPrice' ? value : `${value}%`;
}

/**
 * A bond in a line: "4.25% fixed | until 2031 | USD". No new line begins with a bar. Nothing where the bank has a kind of
 * interest that the app doesn't know.
 */
export function aboutBond(
  { securitySubtype, couponRate, isPerpetual, maturityDate, securityCurrencyCode }: BondRecord,
  texts: Texts['eBondsWatchlist_100'],
  signs: Signs,
): string {
  const type = lookUp(texts, `Txt_eBondsWatchlist_${securitySubtype ?? ''}`, '');
  if (!type) return '';
  const rate = couponRate && securitySubtype !== 'ZERO_COUPON' ? showPercent(couponRate, signs) : '';
  const end = isPerpetual
    ? texts.Txt_eBondsWatchlist_Perpetual
    : maturityDate && maturityIn(yearOf(maturityDate), texts);
  return joined('\u00a0| ', joined(' ', rate, type), end, securityCurrencyCode);
}

/** In some languages, the year comes first. */
const maturityIn = (
  year: string | number,
  { Txt_eBondsWatchlist_MaturesIn, Txt_eBondsWatchlist_MaturesIn_CN: after }: Texts['eBondsWatchlist_100'],
): string => (after ? `${year} ${after}` : `${Txt_eBondsWatchlist_MaturesIn} ${year}`);
