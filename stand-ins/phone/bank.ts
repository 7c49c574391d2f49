/** The phone's own line to the bank. It keeps no copy of what it hears, so it knows no more than the books. */
import { settings } from '#base/settings';
import { antiForgeryHeader, antiForgeryToken } from '#base/wire';
import type { CustomerProfile } from '#core/stores/customer-profile';

export const postJson = (url: string, body: unknown): Promise<Response> =>
  fetch(url, {
    method: 'POST',
    headers: { 'content-type': 'application/json', [antiForgeryHeader]: antiForgeryToken() },
    body: JSON.stringify(body),
  });

export async function askBank<Data>(service: string, body: object = {}): Promise<Data> {
  const response = await postJson(`${settings.services.api}/phone/${service}`, body);
  const { rs } = (await response.json()) as { readonly rs: { readonly rsData?: Data } };
  if (rs.rsData === undefined) throw new Error('Nobody is signed on');
  return rs.rsData;
}

interface Customer {
  readonly profile: CustomerProfile;
  readonly cards: readonly { readonly encodedCardNumber: string }[];
  readonly rewardAccounts: readonly object[];
}

/** Fails when nobody is signed on. */
export const fetchCustomer = (): Promise<Customer> => askBank('customer');
