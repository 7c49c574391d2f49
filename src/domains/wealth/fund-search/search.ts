/** What a customer looks for among the bank's funds, and which of them he compares. */
import type {
  FundCriteria,
  FundCriterion,
  FundInvestor,
  FundRecord,
  FundRelationship,
  FundRow,
  FundWish,
} from '#domains/wealth/shared/fund-records';
import { returnIn } from '#domains/wealth/shared/fund-lines';
import { canBuy } from '#domains/wealth/shared/fund-accounts';
import type { FundRules } from '#domains/wealth/shared/fund-rules';
import type { ListSearch } from '#domains/wealth/shared/found-list';

/** By what funds can be narrowed down, and where the bank lists what there is of it. */
export const dimensions = {
  assetTypes: 'fundAssetTypeList',
  currencies: 'currencyCodeList',
  regions: 'regionList',
  sectors: 'sectorList',
  fundHouses: 'fundHouseList',
} as const satisfies Readonly<Record<string, keyof FundCriteria>>;

export type Dimension = keyof typeof dimensions;

/** Where nothing is chosen, all funds show. */
export interface Choices extends Readonly<Record<Dimension, readonly string[]>> {
  readonly distributionType: string;
  readonly isHouseFirst: boolean;
}

export const everything: Choices = {
  assetTypes: [],
  currencies: [],
  regions: [],
  sectors: [],
  fundHouses: [],
  distributionType: '',
  isHouseFirst: false,
};

export const sortOrders = ['ONEYEARRANGE', 'THREEYEARRANGE', 'FIVEYEARRANGE', 'RISKRATING'] as const;
export type SortOrder = (typeof sortOrders)[number];

export interface Search extends ListSearch<FundRow> {
  hasBegun: boolean;
  /** The fund is to take the place of another one in his portfolio: he doesn't buy it by itself. */
  isForPortfolio: boolean;
  sortBy: SortOrder;
  choices: Choices;
  /** It was begun for a fund in this currency. */
  currency?: string;
  /** What there is to choose from, once the bank has told it. */
  criteria?: FundCriteria;
  /** The riskiest fund that suits the investor. Missing until it is known. */
  riskRating?: string;
  /** The customer picks funds to compare. */
  isComparing: boolean;
  picks: readonly FundRow[];
  /** The view of the comparison from which he has gone to buy a fund. */
  tab?: Tab;
  hasReadTip: boolean;
}

export const newSearch = (): Search => ({
  hasBegun: false,
  isForPortfolio: false,
  keyword: '',
  sortBy: 'ONEYEARRANGE',
  choices: everything,
  isComparing: false,
  picks: [],
  hasReadTip: false,
});

export function wishOf({ keyword, sortBy, choices, currency, riskRating }: Search): FundWish {
  const { distributionType, ...others } = choices;
  return {
    ...others,
    distributionTypes: distributionType ? [distributionType] : [],
    ...(currency && { currencies: [currency] }),
    keyword,
    sortBy,
    riskRating,
  };
}

type DistributionTexts = Readonly<
  Record<`Txt_FilterByDistType_${'Dividend' | 'Accumulative' | 'Reinvestment'}${'' | 'Txt'}`, string>
>;

/** What funds do with their earnings: the bank's list, and what the market's texts add to it. */
export function distributionsIn(
  { distributionTypeList }: Pick<FundCriteria, 'distributionTypeList'>,
  texts: DistributionTexts,
  canReinvest: boolean,
): readonly FundCriterion[] {
  const added = [
    { code: texts.Txt_FilterByDistType_DividendTxt, description: texts.Txt_FilterByDistType_Dividend },
    {
      code: texts.Txt_FilterByDistType_AccumulativeTxt,
      description: texts.Txt_FilterByDistType_Accumulative,
    },
    // Of this one, the names say the opposite.
    ...(canReinvest
      ? [
          {
            code: texts.Txt_FilterByDistType_Reinvestment,
            description: texts.Txt_FilterByDistType_ReinvestmentTxt,
          },
        ]
      : []),
  ];
  const known = new Set(distributionTypeList.map(({ description }) => description));
  return [...distributionTypeList, ...added.filter(({ description }) => !known.has(description))];
}

/** How many filters are active. */
export const filtersIn = (choices: Choices): number =>
  [...Object.keys(dimensions), 'distributionType'].filter(
    (name) => choices[name as Dimension | 'distributionType'].length > 0,
  ).length;

export const toggled = <Item>(items: readonly Item[], item: Item): readonly Item[] =>
  items.includes(item) ? items.filter((one) => one !== item) : [...items, item];

/** What is chosen of a list, in a few words. */
export function summaryOf(
  chosen: readonly string[],
  list: readonly FundCriterion[],
  texts: { readonly all: string; readonly several: (count: number) => string },
): string {
  if (chosen.length > 1) return texts.several(chosen.length);
  return list.find(({ code }) => code === chosen[0])?.description ?? texts.all;
}

/** What the funds are sorted by shows on each, unless it is missing or nothing. */
export function returnOf(fund: FundRow, sortBy: SortOrder) {
  const [years, amount] = {
    ONEYEARRANGE: [1, fund.oneYearReturn] as const,
    THREEYEARRANGE: [3, fund.threeYearReturn] as const,
    FIVEYEARRANGE: [5, fund.fiveYearReturn] as const,
    RISKRATING: [0, undefined] as const,
  }[sortBy];
  return amount === undefined || Number(amount) === 0 ? undefined : { years, amount };
}

/** The most that can stand beside each other. */
export const mostCompared = 3;

export const isPicked = (picks: readonly FundRow[], { fundCode }: FundRow): boolean =>
  picks.some((one) => one.fundCode === fundCode);

export const withPick = (picks: readonly FundRow[], fund: FundRow): readonly FundRow[] =>
  isPicked(picks, fund) ? picks : [...picks, fund];

export const withoutPick = (picks: readonly FundRow[], { fundCode }: FundRow): readonly FundRow[] =>
  picks.filter((one) => one.fundCode !== fundCode);

/** What was picked before stays in sight at the end, whatever is found now. */
export const withPicks = (found: readonly FundRow[], picks: readonly FundRow[]): readonly FundRow[] => [
  ...found,
  ...picks.filter((pick) => !isPicked(found, pick)),
];

/** Nothing where no profile holds. */
export const highestRating = (relationships: readonly FundRelationship[]): string | undefined =>
  relationships
    .flatMap(({ riskRating }) => riskRating ?? [])
    .sort()
    .at(-1);

/** What keeps the customer from buying funds with a relationship. An "account" alone he can't put right himself. */
export function obstacleOf(investor: FundInvestor, rules: FundRules = {}) {
  const { isUnchecked, hasProfile, knowsFunds } = investor;
  if (isUnchecked) return 'unchecked';
  if (!canBuy(investor, rules)) return 'account';
  if (!hasProfile) return 'profile';
  return knowsFunds ? undefined : 'knowledge';
}

const tabs = ['performance', 'ratings', 'portfolio', 'geography', 'sectors'] as const;
export type Tab = (typeof tabs)[number];

/** What the tabs draw of each fund. */
export const sharesOf = {
  portfolio: 'assetAllocation',
  geography: 'regionalExposure',
  sectors: 'sectorList',
} as const satisfies Readonly<Partial<Record<Tab, keyof FundRecord>>>;

/** Months. */
export const periods = [12, 36, 60] as const;

/** Those that have something to show of at least one fund. */
export const tabsFor = (funds: readonly FundRecord[]): readonly Tab[] =>
  tabs.filter((tab) =>
    funds.some((fund) => {
      if (tab === 'performance') return periods.some((months) => returnIn(fund, months));
      return tab === 'ratings' || fund[sharesOf[tab]].length > 0;
    }),
  );
