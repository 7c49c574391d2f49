/** A meeting with whoever looks after the customer, and when it can be. */
import { addDays, type Day, saturday, showDay, sunday } from '#base/days';
import { isOffered, lengthOf, type Offer } from '#lumora/primitives/calendar/range';

export interface Branch {
  readonly branchName?: string;
  readonly branchAddress?: string;
  /** Degrees. */
  readonly latitude?: string;
  readonly longitude?: string;
}

/** The relationship manager's office. */
export interface Office {
  readonly rmDetails: { readonly rmName: string; readonly rmPhone: string };
  readonly branchDetails?: Branch;
  /** What there is to talk about. */
  readonly topics: readonly string[];
  readonly rangeMinDate: Day;
  readonly rangeMaxDate: Day;
  /** All of their times are taken. */
  readonly disableDates: readonly Day[];
}

export interface Appointment {
  readonly appointmentId: string;
  readonly relationshipManagerFullName: string;
  readonly appointmentStartTime?: string;
  readonly topics: readonly string[];
  readonly meetOnline?: boolean;
  readonly branchDetails?: Branch;
}

/** The customer has said what he wants to talk about, wherever there is something to choose. */
export const isAboutSomething = (chosen: readonly string[], { topics }: Office): boolean =>
  chosen.length > 0 || topics.length === 0;

export const offeredDays = ({ rangeMinDate, rangeMaxDate, disableDates }: Office): Offer => ({
  first: rangeMinDate,
  last: rangeMaxDate,
  closedWeekdays: [saturday, sunday],
  holidays: disableDates,
});

/** On which a meeting can be. */
export function daysOf(office: Office): Day[] {
  const { rangeMinDate, rangeMaxDate } = office;
  const offer = offeredDays(office);
  return Array.from({ length: lengthOf({ from: rangeMinDate, to: rangeMaxDate }) }, (_, count) =>
    addDays(rangeMinDate, count),
  ).filter((day) => isOffered(day, offer));
}

/**
 * A time comes as "2026-12-28T09:05:00+08:00". What counts is the clock of the branch, so it is read as it stands:
 * a date would turn it into the phone's own time.
 */
export const showTime = (startTime = ''): string => startTime.slice(11, 16);
export const showDate = (startTime = '', pattern = 'dddd, D MMMM'): string =>
  startTime && showDay(startTime.slice(0, 10), pattern);
