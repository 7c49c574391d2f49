/** Asks the bank for a list of bonds. */
import type { Reply, Request } from '#bank/calls';
import type { BondCategory, BondMeasure, BondWish } from './bond-records';

type Query = Request<'ebonds/getBulkDetailsByCategory'>['body'];
type Filters = NonNullable<Query['filteredBy']>;

/** The one watchlist of bonds that a customer has. */
const watchlistName = 'EBONDS_WATCHLIST';
const securityType = 'BOND';
/** Of bonds that can be bought. */
const securityStatus = 'ACTIVE';

/** As a change of the watchlist names it. */
export const inWatchlist = { watchListName: watchlistName, securityType } as const;

/** By their index at the bank. The others are all bonds, or the bank's own choice. */
const categories: Partial<Record<BondCategory, string>> = {
  HighYield: 'HIGH_YIELD',
  InvestmentGrade: 'INVESTMENT_GRADE',
  ShortTenor: 'SHORT_TENOR',
  Watchlist: 'WATCHLIST',
};

const ranges = {
  tenor: 'TENOR',
  yieldToMaturity: 'YIELDTOMATURITY',
  yieldToCall: 'YIELDTOCALL',
  coupon: 'COUPON',
  buyPrice: 'BUYPRICE',
} as const satisfies Readonly<Record<BondMeasure, keyof Filters>>;

/** What is chosen of the two, if anything. */
const flag = (wanted: boolean | undefined) => (wanted === undefined ? undefined : [wanted ? 'Y' : 'N']);
const some = (chosen: readonly string[] = []) => (chosen.length > 0 ? chosen : undefined);

function filtersFor(wish: BondWish): Filters {
  const { creditRating = {} } = wish;
  const filters: Filters = {
    SECURITYNAME: wish.keyword?.trim() || undefined,
    CURRENCY: some(wish.currencies),
    COUPONTYPE: some(wish.couponTypes),
    COUPONFREQUENCY: some(wish.couponFrequencies),
    PRODUCTRATING: some(wish.riskRatings),
    ISSUERNAME: some(wish.issuers),
    ISSUERSECTOR: some(wish.sectors),
    ISSUER_COUNTRY: some(wish.countries),
    INVESTMENTGRADE: flag(wish.isInvestmentGrade),
    CALLABLE: flag(wish.isCallable),
    PIFLAG: flag(wish.isForProfessionals),
    ...((creditRating.lowest ?? creditRating.highest) && {
      CREDITRATING: { MIN: creditRating.lowest, MAX: creditRating.highest },
    }),
  };
  const measured = Object.entries(wish.ranges ?? {}).flatMap(([name, { minimum, maximum }]) =>
    (minimum ?? maximum) ? [[ranges[name as BondMeasure], { MIN: minimum, MAX: maximum }]] : [],
  );
  const chosen = Object.entries(filters).filter(([, value]) => value !== undefined);
  return Object.fromEntries([...chosen, ...measured]) as Filters;
}

type Position = Pick<Reply<'ebonds/getBulkDetailsByCategory'>, 'nextStartIndex' | 'moreIndicator'>;

/** At 0 begins the first page, which has come: some lists have it behind the last one. */
export const laterPage = (start?: string): string | undefined => (Number(start) === 0 ? undefined : start);

/** Where the next page begins, in two texts that the bank wants back together. Nothing after the last page. */
export function nextPageIn({ nextStartIndex, moreIndicator = '' }: Position): string | undefined {
  const start = laterPage(nextStartIndex);
  return start && moreIndicator !== 'N' ? `${moreIndicator}|${start}` : undefined;
}

/** @param only Just these bonds. */
export function queryFor(wish: BondWish, only?: readonly { readonly securityCode: string }[]): Query {
  const { category = 'All', sortBy = 'yieldToMaturity', sortByDirection = 'DESCENDING' } = wish;
  const filteredBy = filtersFor(wish);
  const among =
    category === 'Watchlist'
      ? { watchlistName, securityType }
      : { securityDetails: only ?? [], relationshipId: wish.relationshipId, securityStatus };
  const [moreIndicator = '', ...index] = (wish.nextStartIndex ?? '').split('|');
  return {
    codedIndex: categories[category],
    ...(Object.keys(filteredBy).length > 0 && { filteredBy }),
    sort: { sortByValue: sortBy, sortByDirection },
    ...among,
    nextStartIndex: index.join('|'),
    moreIndicator,
  };
}

/** The bank answers it with what it knows of the people in a relationship. */
export const horizonQuery = (relationshipId: string): Query => ({
  securityDetails: [],
  relationshipId,
  codedIndex: 'HIGH_YIELD',
  securityStatus,
  sort: { sortByValue: 'yieldToMaturity', sortByDirection: 'DESCENDING' },
});
