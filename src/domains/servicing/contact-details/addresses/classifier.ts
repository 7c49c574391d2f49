/** The state's classifier of addresses: each entry has a code that begins like the one of what it lies in. */
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { Address } from '../records';

export type KladrLevel = 'Region' | 'City' | 'Street' | 'Building' | 'PostalCode';

export interface KladrRow extends SelectorRow {
  readonly code: string;
}

/** Digits that say where the entries of a level lie, and how long the code of that place is. */
const above: Readonly<Record<KladrLevel, readonly [digits: number, length: number]>> = {
  Region: [0, 13],
  City: [2, 13],
  Street: [11, 13],
  Building: [15, 17],
  PostalCode: [19, 19],
};

/** For what lies in nothing yet. */
const somewhere = '6200000000000';

/** Where to look for the entries of a level, given the code of the last choice. */
export function getkladrCode(level: KladrLevel, lastCode = ''): string {
  const [digits, length] = above[level];
  return lastCode.slice(0, digits).padEnd(length, '0').replace(/^0+$/, '') || somewhere;
}

const places = [
  ['Region', 'provinceCode'],
  ['City', 'town'],
  ['Street', 'streetName'],
  ['Building', 'blockNumber'],
] as const;

/** The places that an entry of this level lies in, by the names that stand in the address, the largest first. */
export function placesAbove(
  level: KladrLevel,
  address: Address,
): readonly (readonly [level: KladrLevel, name: string])[] {
  const place = places.findIndex(([one]) => one === level);
  return places
    .slice(0, place < 0 ? undefined : place)
    .map(([one, api]) => [one, address[api]?.trim() ?? ''] as const)
    .filter(([, name]) => name);
}
