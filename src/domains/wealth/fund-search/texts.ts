import { combineLatest, map } from 'rxjs';
import { screenTextsOf } from '#core/controls/page-texts';
import type { FundDocument } from '../shared/fund-records';
import { variantHere } from './road';
import texts from './texts/mutual-fund-search.en.json';

const content = texts['mutual-fund-search'];

export type Texts = typeof content;

const loaders = {
  standard: screenTextsOf('mutual-fund-search', 'mutual-fund-search', content),
  krq: screenTextsOf('mutual-fund-search-krq', 'mutual-fund-search-krq', content),
};

/** The texts of one screen, for a component that is being made. */
export const loadTexts = <Screen extends keyof Texts>(screen: Screen) => loaders[variantHere()](screen);

/** Those of the filters together with those of the sheets on which some are chosen. */
export const loadFilterTexts = () =>
  combineLatest([
    loadTexts('FundSearchFilterComponent'),
    loadTexts('FundSearchFundTypeComponent'),
    loadTexts('FundSearchCurrencyComponent'),
    loadTexts('FundSearchRegionComponent'),
    loadTexts('FundSearchSectorComponent'),
    loadTexts('FundSearchFundHouseComponent'),
  ]).pipe(
    map(([filters, types, currencies, regions, sectors, houses]) => ({
      ...filters,
      ...types,
      ...currencies,
      ...regions,
      ...sectors,
      ...houses,
    })),
  );

/** How the texts call what funds are narrowed down by: nothing chosen (`all`), and the entry for it in the list. */
export const namesOfFilters = {
  assetTypes: {
    title: 'Txt_SearchFilter_FundTypes',
    all: 'Txt_FilterByFundType_All',
    entry: 'Txt_FilterByFundType_All',
    krqSheet: { select: 'Txt_FilterByFundType_Select', reset: 'Txt_FilterByFundType_Cancel' },
  },
  currencies: {
    title: 'Txt_SearchFilter_Currencies',
    all: 'Txt_FilterByCurrency_All',
    entry: 'Txt_FilterByCurrency_All',
    krqSheet: { select: 'Txt_Filter_Select', reset: 'Btn_Reset' },
  },
  regions: {
    title: 'Txt_SearchFilter_Regions',
    all: 'Txt_RegionOption_All',
    entry: 'Txt_RegionOption_All',
    krqSheet: { select: 'Txt_FilterByRegion_Select', reset: 'Txt_FilterByRegion_Cancel' },
  },
  sectors: {
    title: 'Txt_SearchFilter_Sectors',
    all: 'Txt_SectorOtion_All',
    entry: 'Txt_FilterBySector_All',
    krqSheet: { select: 'Txt_FilterBySector_Select', reset: 'Txt_FilterBySector_Cancel' },
  },
  fundHouses: {
    title: 'Txt_SearchFilter_FundHouses',
    all: 'Txt_FundHouseOption_All',
    entry: 'Txt_FundHouseOption_All',
    krqSheet: { select: 'Txt_FilterByFundHouse_Select', reset: 'Txt_FilterByFundHouse_Cancel' },
  },
} as const;

export const namesOfOrders = {
  ONEYEARRANGE: 'Txt_SortBy_1yreturn',
  THREEYEARRANGE: 'Txt_SortBy_3yreturn',
  FIVEYEARRANGE: 'Txt_SortBy_5yreturn',
  RISKRATING: 'Txt_SortBy_RiskRating',
} as const;

/** What there is to read, as far as the market has a title for it. Its address stands beside it. */
export const papersIn = (
  texts: Readonly<Record<string, unknown>>,
  names: readonly string[],
): readonly FundDocument[] =>
  names.flatMap((name) => {
    const [title, url] = [texts[`Txt_${name}`], texts[`Url_${name}`]];
    return typeof title === 'string' && typeof url === 'string' && title ? { title, url } : [];
  });
