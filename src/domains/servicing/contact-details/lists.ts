/** What can be picked on the form, whichever screen or page has it. */
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { AddressField } from './addresses/fields';
import type { Address } from './records';
import type { DemographicRules } from './rules';
import type { Texts } from './texts';

/** What can be picked for a field, given the rest of its address. */
export type AddressLists = Readonly<
  Record<NonNullable<AddressField['list']>, (address: Address) => readonly SelectorRow[]>
> & {
  /** Addresses in this country can be searched for. */
  readonly isSearched: (address: Address) => boolean;
};

export type Country = Texts['DemoUpdate_216']['CountryCodeListArray'][number];

/** The pages of the texts that hold these lists. */
type ListTexts = Readonly<
  Texts['DemoUpdate_205'] &
    Texts['DemoUpdate_206'] &
    Texts['DemoUpdate_210'] &
    Texts['DemoUpdate_216'] &
    Texts['ProvinceTW']
>;

interface Region extends SelectorRow {
  readonly cities?: readonly Region[];
  readonly streets?: readonly SelectorRow[];
}

const isNamed =
  (name = '') =>
  ({ label }: SelectorRow) =>
    label.toLowerCase() === name.toLowerCase();

export function addressLists(
  {
    CountryCodeListArray,
    StateListArray,
    StateCityListArray,
    TerritoryListArray,
    ExperianCountryListArray,
    ProvinceListArray,
  }: ListTexts,
  rules: DemographicRules,
): AddressLists {
  const states: Readonly<Record<string, readonly SelectorRow[]>> = StateListArray;
  const provinces: readonly Region[] = ProvinceListArray;
  const nothing: readonly Region[] = [];
  const anywhere: Readonly<Record<string, readonly Region[]>> = StateCityListArray;
  const statesAnywhere = ({ countryName = '' }: Address) => anywhere[countryName] ?? nothing;
  const towns = ({ provinceCode }: Address) => provinces.find(isNamed(provinceCode))?.cities ?? nothing;
  return {
    countries: () => CountryCodeListArray,
    // Only addresses in the market's own country ask for one.
    states: () => states[rules.demographic_CountryName ?? ''] ?? nothing,
    territories: () => TerritoryListArray,
    statesAnywhere,
    townsAnywhere: (address) => statesAnywhere(address).find(isNamed(address.state))?.cities ?? nothing,
    provinces: () => provinces,
    towns,
    streets: (address) => towns(address).find(isNamed(address.town))?.streets ?? nothing,
    isSearched: ({ countryName }) =>
      rules.UKBEnabled
        ? ExperianCountryListArray.some((one) => isNamed(countryName)({ label: one.countryName }))
        : rules.demographic_residentialAddressSearch === true,
  };
}

export const withoutSanctioned = (
  countries: readonly Country[],
  sanctioned: readonly string[],
): readonly Country[] =>
  countries.filter(({ countryCode }) => !sanctioned.includes(countryCode.toLowerCase()));

/** As the country of a phone number is picked. */
export const withDiallingCode = (country: Country): Country => ({
  ...country,
  label: `${country.label} +${country.phoneCountryCode}`,
});
