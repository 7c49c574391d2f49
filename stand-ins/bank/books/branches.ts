/** Other banks, and this one, by the codes of branches; and where this one is at home. */
import type { MarketName } from '../markets';

export const ownBranch = '100200';

const banks: Readonly<Record<string, string>> = {
  [ownBranch]: 'Quenlo',
  '204410': 'Fernhill Bank',
  '318005': 'Harbour Savings Bank',
  '402170': 'Tidewater Savings',
  '508300': 'Market Street Bank',
};

export const bankOfBranch = (code = ''): string | undefined =>
  Object.hasOwn(banks, code) ? banks[code] : undefined;

interface City {
  /** The middle of it, in degrees. */
  readonly latitude: number;
  readonly longitude: number;
  /** Hours by which its clocks are ahead of Greenwich. */
  readonly ahead: number;
}

const cities: Readonly<Record<MarketName, City>> = {
  RU: { latitude: 55.7522, longitude: 37.6156, ahead: 3 },
  HK: { latitude: 22.2816, longitude: 114.1585, ahead: 8 },
  SG: { latitude: 1.2839, longitude: 103.8515, ahead: 8 },
  PH: { latitude: 14.5547, longitude: 121.0244, ahead: 8 },
  TW: { latitude: 25.04, longitude: 121.56, ahead: 8 },
  UK: { latitude: 51.5128, longitude: -0.1357, ahead: 0 },
  AU: { latitude: -33.8688, longitude: 151.2093, ahead: 10 },
  AE: { latitude: 25.2048, longitude: 55.2708, ahead: 4 },
  ID: { latitude: -6.2088, longitude: 106.8456, ahead: 7 },
  MY: { latitude: 3.1478, longitude: 101.6953, ahead: 8 },
};

/** In which the bank's branches are. */
export const cityOf = ({ name }: { readonly name: string }): City => cities[name as MarketName];

/** It stands in the middle of the city. */
export const mainBranch = { name: 'Harbour branch', address: '12 Harbour Road' } as const;
