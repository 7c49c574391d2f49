/** The phone's own line to the bank. It keeps no copy of what it hears, so it knows no more than the books. */
import type { Given } from '#bank/fields';
import type { customerProfile } from '#bank/records/profile';
import type { MoneyFormat } from '#base/money';
import { settings } from '#base/settings';
import { antiForgeryHeader, antiForgeryToken } from '#base/wire';

export const postJson = (url: string, body: unknown): Promise<Response> =>
  fetch(url, {
    method: 'POST',
    headers: { 'content-type': 'application/json', [antiForgeryHeader]: antiForgeryToken() },
    body: JSON.stringify(body),
  });

async function ask<Data>(service: string, body: object = {}): Promise<Data | undefined> {
  const response = await postJson(`${settings.services.api}/phone/${service}`, body);
  const { rs } = (await response.json()) as { readonly rs: { readonly rsData?: Data } };
  return rs.rsData;
}

export async function askBank<Data>(service: string, body?: object): Promise<Data> {
  const data = await ask<Data>(service, body);
  if (data === undefined) throw new Error('Nobody is signed on');
  return data;
}

export interface Customer {
  readonly profile: Given<typeof customerProfile>;
  readonly money: MoneyFormat;
  readonly cards: readonly { readonly encodedCardNumber: string }[];
  readonly rewardAccounts: readonly object[];
}

/** Fails when nobody is signed on. */
export const fetchCustomer = (): Promise<Customer> => askBank('customer');

export const findCustomer = (): Promise<Customer | undefined> => ask('customer');

/** The message that has come last, once. */
export const findMessage = (): Promise<{ readonly code: string } | undefined> => ask('message');

export interface NearbyOffer {
  readonly offerId: string;
  readonly merchant: string;
  readonly deal: string;
  readonly category: string;
}

export const findNearbyOffers = async (): Promise<readonly NearbyOffer[]> =>
  (await ask('nearbyOffers')) ?? [];

/** The latest that a push service would have brought to this phone. */
export const findAlert = (): Promise<object | undefined> => ask('latestAlert');

export const signOffAtBank = (): Promise<unknown> => askBank('signOff');

/** It takes no more codes of this phone. Without a line it hears nothing. */
export const tellTokenRemoved = (): Promise<unknown> => ask('tokenRemoved').catch(() => undefined);
