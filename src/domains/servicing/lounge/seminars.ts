/** What the bank's words for an event mean to the customer. */
import { getDateString } from '#base/dates';
import { addDays, readDay, today } from '#base/days';
import { joined } from '#base/text';
import type { Seminar } from './bookings';

export const isGoing = ({ bookingStatus }: Seminar): boolean => bookingStatus === 'IB';
export const isAttended = ({ bookingStatus }: Seminar): boolean => bookingStatus === 'AA';
export const isWebinar = ({ webinarIndicator }: Seminar): boolean => webinarIndicator === 'Y';
/** Where the bank doesn't say, its day does. */
export const isToCome = ({ seminarStatus, startDateTime }: Seminar): boolean =>
  seminarStatus
    ? ['OPEN', 'POSTPONE'].includes(seminarStatus)
    : (readDay(startDateTime) ?? today()) >= today();
/** Whoever has cancelled can reserve again, until it takes place. */
export const isOpen = (seminar: Seminar): boolean =>
  seminar.bookingStatus === 'IA' || (seminar.bookingStatus === 'IC' && isToCome(seminar));

/** At a venue he can bring guests. Whoever has more seats keeps them. */
export const seatsLimitOf = (seminar: Seminar): number =>
  Math.max(isWebinar(seminar) ? 1 : 4, seminar.seatsCount ?? 1);

/** Days before the event from which on a reservation stays as it is. */
const notice = 2;

/** Seats that the customer has yet to reserve are his to choose until the event. */
export function isChangeable(seminar: Seminar): boolean {
  const day = readDay(seminar.startDateTime);
  return !isGoing(seminar) || !day || today() <= addDays(day, -notice);
}

/** Times are those of the place, and of a webinar the customer's. */
export const timeOf = ({ startDateTime, endDateTime }: Seminar): string =>
  [getDateString(startDateTime, 'ddd D MMM, HH:mm') || startDateTime, getDateString(endDateTime, 'HH:mm')]
    .filter(Boolean)
    .join('–');

/** Where the customer watches it: live while it is to come, else recorded. Outside text could name any address. */
export function addressOf(seminar: Seminar): string | undefined {
  const isLive = isGoing(seminar) && isWebinar(seminar) && isToCome(seminar);
  const address = isLive ? seminar.webinarUrl : seminar.replayUrl;
  return address?.startsWith('https://') ? address : undefined;
}

/** For the phone's calendar. */
export const calendarEntryOf = (seminar: Seminar) => ({
  id: seminar.seminarId,
  start: seminar.startDateTime,
  end: seminar.endDateTime,
  title: seminar.seminarName,
  location: isWebinar(seminar)
    ? joined(' | ', seminar.webinarUrl, seminar.passcode && `Passcode: ${seminar.passcode}`)
    : (seminar.seminarVenueDetails ?? ''),
});
