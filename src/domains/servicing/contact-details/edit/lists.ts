/** What can be picked on the form. These are for components that are being made. */
import { inject } from '@angular/core';
import { combineLatest, map, type Observable, of } from 'rxjs';
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { AddressLists } from '../addresses/address-editor';
import { DemographicUpdateService } from '../demographic-update-service';
import type { Address } from '../records';
import type { DemographicRules } from '../rules';
import { loadTexts, type Texts } from '../texts';

export type Country = Texts['DemoUpdate216']['CountryCodeListArray'][number];

interface Region extends SelectorRow {
  readonly cities?: readonly Region[];
  readonly streets?: readonly SelectorRow[];
}

const isNamed =
  (name = '') =>
  ({ label }: SelectorRow) =>
    label.toLowerCase() === name.toLowerCase();

export const loadAddressLists = (rules: DemographicRules): Observable<AddressLists> =>
  combineLatest([
    loadTexts('DemoUpdate216'),
    loadTexts('DemoUpdate205'),
    loadTexts('DemoUpdate206'),
    loadTexts('ProvinceTW'),
  ]).pipe(
    map(
      ([
        { CountryCodeListArray },
        { StateListArray },
        { ExperianCountryListArray },
        { ProvinceListArray },
      ]) => {
        const states: Readonly<Record<string, readonly SelectorRow[]>> = StateListArray;
        const provinces: readonly Region[] = ProvinceListArray;
        const nothing: readonly Region[] = [];
        const towns = ({ provinceCode }: Address) => provinces.find(isNamed(provinceCode))?.cities ?? nothing;
        return {
          countries: () => CountryCodeListArray,
          // Only addresses in the market's own country ask for one.
          states: () => states[rules.demographic_CountryName ?? ''] ?? nothing,
          provinces: () => provinces,
          towns,
          streets: (address) => towns(address).find(isNamed(address.town))?.streets ?? nothing,
          isSearched: ({ countryName }) =>
            rules.UKBEnabled
              ? ExperianCountryListArray.some(isNamed(countryName))
              : rules.demographic_residentialAddressSearch === true,
        };
      },
    ),
  );

/** The countries that a phone number may be from, with their dialling codes. */
export function excludeSanctionCountries(rules: DemographicRules): Observable<readonly Country[]> {
  const sanctioned = rules.demographic_enableSanctionCountryAPIForContacts
    ? inject(DemographicUpdateService).getSanctionCountryList()
    : of([]);
  return combineLatest([loadTexts('DemoUpdate216'), sanctioned]).pipe(
    map(([{ CountryCodeListArray }, codes]) =>
      CountryCodeListArray.filter(({ countryCode }) => !codes.includes(countryCode.toLowerCase())).map(
        (country) => ({ ...country, label: `${country.label} +${country.phoneCountryCode}` }),
      ),
    ),
  );
}
