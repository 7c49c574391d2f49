/** What the customer wants to have insured. */
import { addDays, addMonths, type Day, today } from '#base/days';
import type { CoverType, Offer, Region } from './records';

export type Coverage = 'single' | 'annual';

export interface Trip {
  readonly coverage: Coverage;
  readonly destination?: Region;
  readonly coverType?: CoverType;
  readonly adults: number;
  readonly children: number;
  readonly startsOn: Day;
  /** Of a single trip. A year's cover ends by itself. */
  readonly endsOn: Day;
}

export const emptyTrip = (coverage: Coverage): Trip => ({
  coverage,
  adults: 1,
  children: 0,
  startsOn: '',
  endsOn: '',
});

/** Plans can be shown. */
export const isChosen = ({ coverage, destination, coverType, startsOn, endsOn }: Trip): boolean =>
  Boolean(destination && coverType && startsOn && (coverage === 'annual' || endsOn));

export function withCoverType(trip: Trip, coverType: CoverType, { partySizes }: Offer): Trip {
  const { adults, children } = partySizes[coverType];
  return { ...trip, coverType, adults: adults[0] ?? 1, children: children[0] ?? 0 };
}

/** Empty where the insurer sets none. */
export const lastDayToStart = ({ mostDaysAhead }: Offer): Day =>
  mostDaysAhead === undefined ? '' : addDays(today(), mostDaysAhead);
export const lastDayToEnd = ({ startsOn }: Trip, { mostDaysOfTrip }: Offer): Day =>
  startsOn && mostDaysOfTrip ? addDays(startsOn, mostDaysOfTrip - 1) : '';

/** Of the cover. */
export const lastDayOf = ({ coverage, startsOn, endsOn }: Trip): Day =>
  coverage === 'annual' ? addDays(addMonths(startsOn, 12), -1) : endsOn;

/** Keeps the last day where it can stay. */
export function startingOn(trip: Trip, startsOn: Day, offer: Offer): Trip {
  const moved = { ...trip, startsOn };
  const last = lastDayToEnd(moved, offer);
  const isWithin = trip.endsOn >= startsOn && (!last || trip.endsOn <= last);
  return isWithin ? moved : { ...moved, endsOn: '' };
}

/** Each cover is in it once at most. */
export const switched = (covers: readonly string[], coverId: string, isOn: boolean): readonly string[] => [
  ...covers.filter((one) => one !== coverId),
  ...(isOn ? [coverId] : []),
];
