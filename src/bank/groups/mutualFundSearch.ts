import { amount, flag, id, loose, maybe, text, word } from '../fields';
import { listedFund } from '../records/fund';
import type { ServiceRows } from '../rows';

/** The catalogue of funds. */
export const mutualFundSearch = {
  /** One page of the funds. What is left out, or empty, narrows nothing. */
  'mutualFundSearch/fundSearch': {
    body: {
      /** Part of a name, a code or an ISIN. */
      searchByKeyword: maybe(text),
      searchByRegion: maybe([text]),
      searchBySector: maybe([text]),
      searchByFundHouse: maybe([text]),
      searchByFundAssetType: maybe([text]),
      searchByCurrency: maybe([text]),
      searchByDistributionType: maybe([text]),
      searchByDistributionFrequency: maybe([text]),
      searchByMorningStarRating: maybe([loose]),
      /** "FOCUS", "ESG" or "ONE_DOLLAR". */
      searchByFundCategory: maybe(text),
      /** The highest rating that suits the investor. */
      searchByFundRiskLevel: maybe(text),
      /** What the smallest order has to be, at least and at most. */
      minimumESubscriptionAmount: maybe(amount),
      maximumESubscriptionAmount: maybe(amount),
      /** The bank's own funds come first. */
      sortByCorvaleFundsFlag: maybe(flag),
      sortMutualFundCriteria: maybe(text),
      sortByOrder: maybe(word('DSC', 'ASC')),
      nextStartIndex: maybe(text),
    },
    reply: {
      funds: [listedFund],
      /** Of all pages. */
      total: loose,
      nextStartIndex: text,
    },
  },

  /** All that a search can be narrowed down by. */
  'mutualFundSearch/fundSearchApplyFilter': {
    query: {
      searchByRegionFlag: flag,
      searchBySectorFlag: flag,
      searchByFundHouseFlag: flag,
      searchByCurrencyFlag: flag,
      searchByFundAssetType: flag,
      investmentProductType: text,
    },
    reply: {
      fundAssetTypeList: [{ fundAssetTypeCode: id, fundAssetTypeDescription: text }],
      currencyCodeList: [{ currencyCode: id, currencyCodeDescription: text }],
      regionList: [{ regionCode: id, regionDescription: text }],
      sectorList: [{ sectorCode: id, sectorDescription: text }],
      fundHouseList: [{ fundHouseCode: id, fundHouseName: text }],
      distributionTypeList: [{ distCode: id, distDescription: text }],
      distributionFrequencyList: [{ frequencyCode: id, frequencyDescription: text }],
    },
  },
} as const satisfies ServiceRows;
