/** The state's classifier of addresses: each entry has a code that begins like the one of what it lies in. */
import type { SelectorRow } from '#core/controls/list-search-selector';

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
