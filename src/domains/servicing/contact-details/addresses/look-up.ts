/** Finds addresses for what the customer types, in the way that his market has for it. */
import { inject, Injectable } from '@angular/core';
import { defer, map, type Observable } from 'rxjs';
import * as v from 'valibot';
import { settings } from '#base/settings';
import { listedOrNone } from '#base/told';
import { json, send } from '#core/calls/request';
import type { SelectorRow } from '#core/controls/list-search-selector';
import { DemographicUpdateService, type Suggestion } from '../demographic-update-service';
import type { Address } from '../records';
import type { DemographicRules } from '../rules';

/** A row has what it stands for with it: the list may be another one by the time that the customer has picked. */
export interface Candidate extends SelectorRow {
  readonly suggestion?: Suggestion;
}

/** Each of the services has its own name for the list. */
interface Suggestions {
  readonly address?: ArrayLike<Suggestion>;
  readonly results?: ArrayLike<Suggestion>;
  readonly addressSearch?: ArrayLike<Suggestion>;
}

interface Way {
  readonly find: (text: string, country: string) => Observable<Suggestions | null>;
  readonly select: (suggestion: Suggestion) => Observable<unknown>;
  /** By which the service knows a suggestion, and what that says to the customer. */
  readonly id: string;
  readonly label: string;
}

const line = v.optional(v.string());
const fullAddress = v.object({
  addressline1: v.pipe(v.string(), v.nonEmpty()),
  addressline2: line,
  addressline3: line,
  addressline4: line,
  town: line,
  state: line,
  postalCode: line,
});

const anyAustralianAddress = {
  includePaf: true,
  includeListing: true,
  criteria: JSON.stringify({ country: 'AU', postcode: '', state: '', city: '', listingType: '' }),
};

@Injectable({ providedIn: 'root' })
export class AddressLookUp {
  private readonly service = inject(DemographicUpdateService);

  getAddressSuggestion(
    text: string,
    country: string,
    rules: DemographicRules,
  ): Observable<readonly Candidate[]> {
    const { find, id, label } = this.wayOf(rules);
    return find(text, country).pipe(
      // Whatever isn't there may also come as false.
      map((reply) => [reply?.address, reply?.results, reply?.addressSearch].find(Boolean) ?? []),
      map((found) =>
        listedOrNone(label, listedOrNone(id, found)).map((suggestion) => ({
          label: suggestion[label] ?? '',
          suggestion,
        })),
      ),
    );
  }

  /** Fails unless it is one: the customer must not end up with half an address. */
  getFinalAddress(suggestion: Suggestion, rules: DemographicRules): Observable<Address> {
    return this.wayOf(rules)
      .select(suggestion)
      .pipe(map((address) => v.parse(fullAddress, address)));
  }

  private wayOf(rules: DemographicRules): Way {
    const { service } = this;
    if (rules.UKBEnabled)
      return {
        find: (text, country) => service.findUkAddressAPI(country, text),
        select: (suggestion) => service.selectUKAddressAPI(suggestion),
        id: 'globalReferenceKey',
        label: 'suggestedAddress',
      };
    if (rules.sensisJwtApproach)
      return {
        find: (text) => service.findAuAddressAPI(text),
        select: (suggestion) => service.selectAuAddressAPI(suggestion),
        id: 'formattedAddress',
        label: 'formattedAddress',
      };
    return {
      find: (text) => askDirectly(rules, [], { ...anyAustralianAddress, text }),
      select: ({ id = '' }) => askDirectly(rules, [id]),
      id: 'id',
      label: 'formatted_address',
    };
  }
}

/** The partner's own server. Without its address or a password to it, nothing is sent anywhere. */
const askDirectly = <Reply>(
  { request_address: address }: DemographicRules,
  path: readonly string[],
  query?: Readonly<Record<string, string | boolean>>,
): Observable<Reply | null> =>
  defer(() => {
    const { user, password } = settings.addressLookUp;
    if (!address || !user || !password) throw new Error('No address look-up is set up');
    return send({
      method: 'GET',
      server: atob(address),
      path: ['address', ...path],
      query,
      headers: { Authorization: `Basic ${btoa(`${user}:${password}`)}` },
      read: json<Reply>,
    });
  });
