/** What addresses and phone numbers are chosen from, for components that are being made. */
import { inject } from '@angular/core';
import { catchError, combineLatest, map, type Observable, of } from 'rxjs';
import { DemographicUpdateService } from '../demographic-update-service';
import { type AddressLists, addressLists, type Country, withDiallingCode, withoutSanctioned } from '../lists';
import type { DemographicRules } from '../rules';
import { loadTexts } from '../texts';

export const loadAddressLists = (rules: DemographicRules): Observable<AddressLists> =>
  combineLatest([
    loadTexts('DemoUpdate_216'),
    loadTexts('DemoUpdate_205'),
    loadTexts('DemoUpdate_206'),
    loadTexts('DemoUpdate_210'),
    loadTexts('ProvinceTW'),
  ]).pipe(
    map(([countries, states, searched, territories, provinces]) =>
      addressLists({ ...countries, ...states, ...searched, ...territories, ...provinces }, rules),
    ),
  );

/**
 * The countries that a phone number may be from. All of them where the bank can't say which are sanctioned: on the
 * form, the list is a help, no barrier.
 */
export function excludeSanctionCountries(rules: DemographicRules): Observable<readonly Country[]> {
  const sanctioned = rules.demographic_enableSanctionCountryAPIForContacts
    ? inject(DemographicUpdateService)
        .getSanctionCountryList()
        .pipe(catchError(() => of([])))
    : of([]);
  return combineLatest([loadTexts('DemoUpdate_216'), sanctioned]).pipe(
    map(([{ CountryCodeListArray }, codes]) =>
      withoutSanctioned(CountryCodeListArray, codes).map(withDiallingCode),
    ),
  );
}
