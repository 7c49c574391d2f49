import type { Answers } from '#stand-ins/bank/answer';
import { securities } from '#stand-ins/bank/books/prices';

/** By code. */
const facts: Readonly<Record<string, { region: string; sector: string; house: string }>> = {
  GLEQ: { region: 'World', sector: 'Shares', house: 'Northlight' },
  ASIN: { region: 'Asia', sector: 'Mixed', house: 'Tidewater' },
};

const funds = Object.entries(facts).map(([code, fact]) => ({
  ...fact,
  currency: securities[code]?.currency ?? '',
}));

const filters = {
  searchByRegionFlag: ['regionList', 'region'],
  searchBySectorFlag: ['sectorList', 'sector'],
  searchByFundHouseFlag: ['fundHouseList', 'house'],
  searchByCurrencyFlag: ['currencyList', 'currency'],
} as const;

/** What funds can be searched by, and what the bank's research may be shown by. */
export const fundSearch: Answers = {
  services: {
    'mutualFundSearch/fundSearchApplyFilter': ({ query }) => {
      const wanted = Object.entries(filters).filter(([flag]) => query.get(flag) === 'true');
      return Object.fromEntries(
        wanted.map(([, [list, fact]]) => [list, [...new Set(funds.map((fund) => fund[fact]))].sort()]),
      );
    },
    'customerProfile/visibilityTags': ({ customer }) =>
      customer.segment === 'ZORV_KRQ'
        ? { loggedInCustomer: { positiveTags: [{ tag: 'PRIVATE_RESEARCH' }] } }
        : null,
  },
};
