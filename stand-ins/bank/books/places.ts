/** Where the bank's branches and cash machines stand, the same way in each market's city. */
import { type Country, countryOf } from '../markets';

/** In degrees. */
interface Point {
  readonly latitude: number;
  readonly longitude: number;
}

interface Hours {
  readonly days: string;
  /** The last weekday of the week on which it opens; Monday is 1. */
  readonly lastDay: number;
  readonly from: number;
  readonly to: number;
}

export interface Place extends Point {
  /** Some shops take payments for the bank. */
  readonly kind: 'BRANCH' | 'ATM' | 'SHOP';
  readonly name: string;
  readonly address: string;
  /** None: it never closes. */
  readonly hours?: Hours;
  /** A branch for Velgrave customers. */
  readonly isVelgrave?: boolean;
}

/** Known by its middle. */
interface City extends Point {
  /** Hours by which its clocks are ahead of Greenwich. */
  readonly ahead: number;
}

const cities: Readonly<Record<Country, City>> = {
  RU: { latitude: 55.7522, longitude: 37.6156, ahead: 3 },
  HK: { latitude: 22.2816, longitude: 114.1585, ahead: 8 },
  SG: { latitude: 1.2839, longitude: 103.8515, ahead: 8 },
  PH: { latitude: 14.5547, longitude: 121.0244, ahead: 8 },
  TW: { latitude: 25.04, longitude: 121.56, ahead: 8 },
  UK: { latitude: 51.5128, longitude: -0.1357, ahead: 0 },
  AU: { latitude: -33.8688, longitude: 151.2093, ahead: 10 },
  AE: { latitude: 25.2048, longitude: 55.2708, ahead: 4 },
  ID: { latitude: -6.2088, longitude: 106.8456, ahead: 7 },
  TH: { latitude: 13.7563, longitude: 100.5018, ahead: 7 },
  MY: { latitude: 3.1478, longitude: 101.6953, ahead: 8 },
};

/** In which the bank's branches are. */
export const cityOf = (market: { readonly name: string }): City => cities[countryOf(market)];

const week: Hours = { days: 'Mondays to Fridays', lastDay: 5, from: 9, to: 17 };

/** It stands in the middle of the city. */
export const mainBranch = { name: 'Harbour branch', address: '12 Harbour Road' } as const;

const { name: main, address } = mainBranch;

/** With their distance from the middle of the city. The machine of a branch stands in its hall. */
const places: readonly Place[] = [
  { kind: 'BRANCH', name: main, address, hours: week, latitude: 0, longitude: 0 },
  { kind: 'ATM', name: `${main}, hall`, address, latitude: 0, longitude: 0 },
  { kind: 'ATM', name: 'Station Road', address: '3 Station Road', latitude: 0.0061, longitude: -0.0087 },
  {
    kind: 'BRANCH',
    name: 'Old Market branch',
    address: '41 Old Market',
    isVelgrave: true,
    hours: { days: 'Mondays to Saturdays', lastDay: 6, from: 9, to: 18 },
    latitude: -0.0074,
    longitude: 0.0052,
  },
  {
    kind: 'ATM',
    name: 'University library',
    address: '8 College Lane',
    hours: { days: 'Every day', lastDay: 7, from: 7, to: 22 },
    latitude: 0.0098,
    longitude: 0.0104,
  },
  {
    kind: 'SHOP',
    name: 'Corner Grocer',
    address: '22 Station Road',
    hours: { days: 'Every day', lastDay: 7, from: 7, to: 21 },
    latitude: 0.0031,
    longitude: 0.0063,
  },
];

type Somewhere = Parameters<typeof cityOf>[0];

export const placesIn = (market: Somewhere): readonly Place[] => {
  const city = cityOf(market);
  return places.map((place) => ({
    ...place,
    latitude: city.latitude + place.latitude,
    longitude: city.longitude + place.longitude,
  }));
};

/** The first place whose name or address has these words. */
export const placeCalled = (words: string, market: Somewhere): Place | undefined =>
  placesIn(market).find((place) =>
    `${place.name} ${place.address}`.toLowerCase().includes(words.trim().toLowerCase()),
  );

export const hoursOf = ({ kind, hours }: Place): string => {
  if (!hours) return 'at any hour';
  const { days, from, to } = hours;
  return kind === 'ATM' ? `${from} to ${to}` : `${days}, ${from} to ${to}`;
};

export function isOpen({ hours }: Place, market: Somewhere): boolean {
  if (!hours) return true;
  const there = new Date(Date.now() + cityOf(market).ahead * 3_600_000);
  const hour = there.getUTCHours();
  return (there.getUTCDay() || 7) <= hours.lastDay && hour >= hours.from && hour < hours.to;
}

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Kilometres along the ground. */
export function distance(one: Point, other: Point): number {
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const arc =
    half(one.latitude, other.latitude) +
    Math.cos(radians(one.latitude)) *
      Math.cos(radians(other.latitude)) *
      half(one.longitude, other.longitude);
  return 2 * 6371 * Math.asin(Math.sqrt(arc));
}
