/*
 * Checks how the bank's fields for an event are read: which address the customer can watch, what
 * the calendar is told, when a reservation is fixed, and how a guest's number and the seats are
 * judged. The first tests call plain functions on variations of one webinar. The last two start
 * the app: one feeds it a reply of the bank and asks the booking providers, the other looks at the
 * call that was sent.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { addDays, today } from '#base/days';
import { startApp } from '#core/testing/screen';
import { ChosenEventFdm } from './booking/event-provider';
import { faultOf } from './booking/guests';
import { EventSeatsFdm } from './booking/seats-provider';
import { type Seminar, Seminars } from './bookings';
import { addressOf, calendarEntryOf, isChangeable } from './seminars';

/**
 * The customer is going (IB) and the event is OPEN, so as it stands it is watched live. For the
 * address its day matters only in the row that empties seminarStatus.
 */
const webinar: Seminar = {
  seminarId: 'S',
  seminarName: 'A home abroad',
  seminarDescription: '',
  seminarLecturerSpeaker: '',
  seminarStatus: 'OPEN',
  bookingStatus: 'IB',
  seatsCount: 1,
  version: 1,
  startDateTime: '2027-01-08T18:00:00',
  endDateTime: '2027-01-08T19:30:00',
  webinarIndicator: 'Y',
  webinarUrl: 'https://live',
  replayUrl: 'https://replay',
  passcode: '118 204',
};

it.each<[string, Partial<Seminar>, string | undefined]>([
  ['live', {}, 'https://live'],
  ['live when it is postponed', { seminarStatus: 'POSTPONE' }, 'https://live'],
  ['recorded when it is over', { seminarStatus: 'CLOSED' }, 'https://replay'],
  ['live when only its day tells', { seminarStatus: '', startDateTime: today() }, 'https://live'],
  ['recorded when it was at a venue', { webinarIndicator: 'N' }, 'https://replay'],
  ['not at all by an address that runs script', { webinarUrl: 'javascript:alert("https://")' }, undefined],
])('lets the customer watch an event %s', (_, traits, address) => {
  expect(addressOf({ ...webinar, ...traits })).toBe(address);
});

it('tells the calendar how to get in', () => {
  expect(calendarEntryOf(webinar).location).toBe('https://live | Passcode: 118 204');
});

// Two days ahead, the event's day less the notice of 2 is today, which is still in time; one day
// ahead it is yesterday, which is too late. With IA nothing is reserved yet, so the day doesn't
// count. A day that can't be read, such as "soon", leaves the reservation changeable.
it('leaves a reservation as it is from two days before', () => {
  const on = (days: number) => ({ ...webinar, startDateTime: `${addDays(today(), days)}T18:00:00` });
  expect([2, 1].map((days) => isChangeable(on(days)))).toEqual([true, false]);
  expect(isChangeable({ ...on(1), bookingStatus: 'IA' })).toBe(true);
  const written = ['28/12/2020 10:00', '28 Dec 2099, 10:00', 'soon'];
  expect(written.map((startDateTime) => isChangeable({ ...webinar, startDateTime }))).toEqual([
    false,
    true,
    true,
  ]);
});

// The limits arrive as text. For +65 eight digits pass and nine don't; for +44 eighteen pass,
// while a space among the digits is wrong. Without a country the number isn't judged, however good
// it looks.
it.each([
  ['+65', '01234567', undefined],
  ['+65', '012345678', 'Err_Wrong'],
  ['+44', '012345678901234567', undefined],
  ['+44', '7700 900', 'Err_Wrong'],
  ['+44', '', 'Err_Missing'],
  ['', '01234567', 'Err_NoCountry'],
])('reads the guest %j %j: %s', (countryCode, mobileNumber, fault) => {
  const lengths = { Txt_SG_MobileLenght: '8', Txt_Non_SG_MobileLenght: '18' };
  expect(faultOf({ countryCode, mobileNumber }, lengths)).toBe(fault);
});

// Taking a missing count for 1 would show him a number that the bank never gave. So the event is
// found, yet no choice is ticked and there is nothing to update.
it('never takes a customer for one with a single seat where the bank does not say how many he has', async () => {
  const { seatsCount: _, ...untold } = webinar;
  startApp({ services: { 'networkEvent/bookings': { seminars: [{ ...untold, webinarIndicator: 'N' }] } } });
  const event = TestBed.runInInjectionContext(() => new ChosenEventFdm());
  const seats = TestBed.runInInjectionContext(() => new EventSeatsFdm());
  const opened = event.openEvent({ params: { seminarId: 'S' } });
  expect(typeof opened === 'string' || (await firstValueFrom(opened))).toBe('found');
  expect(seats.getNoOfSeats().filter(({ checked }) => checked)).toEqual([]);
  expect(await firstValueFrom(seats.canUpdate())).toBe(false);
});

it('counts the seats, in the name of who booked them', async () => {
  const { calls } = startApp();
  const seats = { seminarId: 'S', seatsCount: '2', seminarStatus: 'GOING', bookingStatus: 'IB', version: 1 };
  await firstValueFrom(TestBed.inject(Seminars).updateSeminarBooking({ ...seats, createdByUserId: 'U' }));
  // The event's status travels under another name. A seminarStatus left in the body would fail the
  // comparison, as would a count sent as the text "2".
  const { seminarStatus: screenIndicator, ...booking } = seats;
  expect(calls).toEqual([
    {
      name: 'networkEvent/update',
      body: { ...booking, seatsCount: 2, screenIndicator, updatedByUserId: 'U' },
    },
  ]);
});
