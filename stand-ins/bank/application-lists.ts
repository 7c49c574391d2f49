/** What can be chosen in an application for an account. */
import { showAmount } from '#base/money';
import type { Market } from './markets';

/**
 * These English names are more than labels: an application stores a country by its title and finds
 * the key again by that title, so names in another language would no longer match those already
 * stored.
 */
const countryNames = new Intl.DisplayNames('en', { type: 'region' });

/** By country: what is dialled before its numbers. */
const dialled = {
  AE: 971,
  AU: 61,
  CA: 1,
  CN: 86,
  DE: 49,
  FR: 33,
  GB: 44,
  HK: 852,
  ID: 62,
  IN: 91,
  IT: 39,
  JP: 81,
  KR: 82,
  KW: 965,
  MY: 60,
  NZ: 64,
  PH: 63,
  QA: 974,
  RU: 7,
  SA: 966,
  SG: 65,
  TH: 66,
  TW: 886,
  US: 1,
  VN: 84,
};

/**
 * DE becomes { key: 'DE', title: 'Germany', code: '+49' } and stands under G, because the order
 * follows the title and not the key. The plus sign is part of the code here; whoever stores a
 * number cuts it off first.
 */
const countries = Object.entries(dialled)
  .map(([key, code]) => ({ key, title: countryNames.of(key) ?? key, code: `+${code}` }))
  .sort((one, other) => one.title.localeCompare(other.title));

/** Two cities share the code 1630. */
const cities = [
  ['1000', 'Manila', 'NCR'],
  ['1100', 'Quezon City', 'NCR'],
  ['1226', 'Makati', 'NCR'],
  ['1300', 'Pasay', 'NCR'],
  ['1550', 'Mandaluyong', 'NCR'],
  ['1600', 'Pasig', 'NCR'],
  ['1630', 'Pateros', 'NCR'],
  ['1630', 'Taguig', 'NCR'],
  ['2600', 'Baguio', 'BEN'],
  ['5000', 'Iloilo City', 'ILI'],
  ['6000', 'Cebu City', 'CEB'],
  ['8000', 'Davao City', 'DAS'],
].map(([postalCode = '', title = '', provinceCode = '']) => ({
  key: title,
  title,
  postalCode,
  provinceCode,
}));

/**
 * The options keep the order in which the titles are written, as the keys are words and not whole
 * numbers, which JavaScript would move to the front.
 */
const options = (titles: Readonly<Record<string, string>>) =>
  Object.entries(titles).map(([key, title]) => ({ key, title }));

/**
 * Must rise, as each step closes one range and opens the next. Five steps make six ranges. They
 * are multiplied by the market's price level: at a level of 2 the first range would end at
 * 200,000.
 */
const steps = [100_000, 250_000, 500_000, 1_000_000, 3_000_000];

/** From nothing up to more than the last of these. */
function rangesIn({ currency, money, priceLevel }: Market) {
  const amounts = steps.map((step) => showAmount(step * priceLevel, money, 0));
  // After slice(1) the index lags one behind, so amounts[index] is the lower bound. For the second
  // amount the index is 0: the key is TO_2 and the title runs from the first amount to the second.
  return [
    { key: 'TO_1', title: `Up to ${currency} ${amounts[0]}` },
    ...amounts.slice(1).map((amount, index) => ({
      key: `TO_${index + 2}`,
      title: `${currency} ${amounts[index]} – ${amount}`,
    })),
    { key: 'MORE', title: `More than ${currency} ${amounts.at(-1)}` },
  ];
}

/**
 * Only the two lists of ranges depend on the market. A phone code has the dialled number as its
 * title and the country as its note, so it is looked up by "+63" and not by name.
 */
export const listsOf = (market: Market) => ({
  countries: countries.map(({ key, title }) => ({ key, title })),
  phoneCodes: countries.map(({ key, title, code }) => ({ key, title: code, note: title })),
  cities,
  provinces: options({
    NCR: 'Metro Manila',
    BEN: 'Benguet',
    CEB: 'Cebu',
    DAS: 'Davao del Sur',
    ILI: 'Iloilo',
    LAG: 'Laguna',
    RIZ: 'Rizal',
  }),
  employmentStatuses: options({
    EMPLOYED: 'Employed',
    SELF_EMPLOYED: 'Self-employed',
    RETIRED: 'Retired',
    STUDENT: 'Student',
    HOMEMAKER: 'At home',
  }),
  jobTitles: options({
    STAFF: 'Staff',
    SUPERVISOR: 'Supervisor',
    MANAGER: 'Manager',
    DIRECTOR: 'Director',
    OWNER: 'Owner',
  }),
  occupations: options({
    ACCOUNTANT: 'Accountant',
    ARTIST: 'Artist',
    CRAFTSMAN: 'Craftsperson',
    DRIVER: 'Driver',
    ENGINEER: 'Engineer',
    LAWYER: 'Lawyer',
    NURSE: 'Nurse',
    SALES: 'Salesperson',
    SEAFARER: 'Seafarer',
    TEACHER: 'Teacher',
  }),
  industries: options({
    AGRICULTURE: 'Agriculture',
    CONSTRUCTION: 'Construction',
    EDUCATION: 'Education',
    FINANCE: 'Finance',
    HEALTH: 'Health',
    MANUFACTURING: 'Manufacturing',
    PUBLIC: 'Public service',
    SHIPPING: 'Shipping',
    TECHNOLOGY: 'Technology',
    TRADE: 'Trade',
  }),
  sourcesOfWealth: options({
    FORMER_EMPLOYMENT: 'Former work',
    INHERITANCE: 'An inheritance',
    INVESTMENTS: 'Investments',
    PROPERTY: 'Sale or rent of property',
    SPOUSE_OR_PARENTAL_OR_PARTNER_SUPPORT: 'Support by my spouse, partner or parents',
  }),
  sourceOfWealthTypes: options({
    EMPLOYMENT: 'Work',
    FORMER_EMPLOYMENT: 'Former work',
    INHERITANCE: 'An inheritance',
    INVESTMENTS: 'Investments',
    PROPERTY: 'Sale or rent of property',
  }),
  relationships: options({ SPOUSE: 'Spouse', PARTNER: 'Partner', PARENT: 'Parent' }),
  incomeRanges: rangesIn(market),
  pensionRanges: rangesIn(market),
});
