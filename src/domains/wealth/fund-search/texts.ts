import { textsOf } from '#core/controls/page-texts';
import content from './texts/fund-search.en.json';

export type Texts = typeof content;

/** The texts of one page, for a component that is being made. */
export const loadTexts = textsOf('fund-search', content);

/** How the texts call what funds are narrowed down by. */
export const namesOfFilters = {
  assetTypes: { title: 'Txt_SearchFilter_FundTypes', all: 'Txt_FilterByFundType_All' },
  currencies: { title: 'Txt_SearchFilter_Currencies', all: 'Txt_FilterByCurrency_All' },
  regions: { title: 'Txt_SearchFilter_Regions', all: 'Txt_RegionOption_All' },
  sectors: { title: 'Txt_SearchFilter_Sectors', all: 'Txt_SectorOtion_All' },
  fundHouses: { title: 'Txt_SearchFilter_FundHouses', all: 'Txt_FundHouseOption_All' },
} as const;

export const namesOfOrders = {
  ONEYEARRANGE: 'Txt_SortBy_1yreturn',
  THREEYEARRANGE: 'Txt_SortBy_3yreturn',
  FIVEYEARRANGE: 'Txt_SortBy_5yreturn',
  RISKRATING: 'Txt_SortBy_RiskRating',
} as const;
