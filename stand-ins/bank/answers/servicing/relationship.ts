/*
 * Answers the app's calls about a customer's relationship manager and about events, with a drawn
 * picture for each event. The list of bookings joins the shared events with the customer's seats
 * and works out each status from date, count and version. An update first compares what the app
 * believed with the seats in the books, and only then takes or releases seats, so the next list
 * shows the change. The manager's details are given only to a request that names the customer's
 * own office.
 */
import * as v from 'valibot';
import type { Answer, EntryOf } from '#bank/calls';
import { today } from '#base/days';
import type { Answers, ServiceCall } from '#stand-ins/bank/answer';
import { type BankEvent, events, type Seats, seatsOf, takeSeats } from '#stand-ins/bank/books/events';
import { managerOf, officeOf } from '#stand-ins/bank/books/relationship-managers';
import { pricingGroup } from '#stand-ins/bank/profile';
import { protect } from '#stand-ins/bank/proofs';
import { Refusal } from '#stand-ins/bank/refusal';

const site = 'https://events.example.com';
/**
 * Both the photoUrl of an event and the key of its picture under documents come from here, so the
 * two can't drift apart.
 */
const photoOf = ({ id }: BankEvent) => `/public/events/${id}.svg`;

type Bookings = Answer<'networkEvent/bookings'>;

/**
 * Turns an event and the customer's seats into the entry that the app shows. An event with a venue
 * gets seminarVenueDetails; one without becomes a webinar with link and passcode.
 */
function describe(event: BankEvent, { count, version, guests }: Seats): EntryOf<Bookings['seminars']> {
  const { id, name, about, speaker, venue, passcode, date } = event;
  // An event counts as over from the day after it: one on 10 March is still OPEN on the 10th and
  // CLOSED on the 11th.
  const isOver = date < today();
  const booked = isOver ? 'AA' : 'IB';
  // This matters only while no seats are held. Count 0 with version 1 gives 'IA', count 0 with
  // version 3 gives 'IC', and count 2 gives 'IB' before the event or 'AA' after it.
  const free = version > 1 ? 'IC' : 'IA';
  return {
    seminarId: id,
    seminarName: name,
    seminarDescription: about,
    seminarLecturerSpeaker: speaker,
    seminarStatus: isOver ? 'CLOSED' : 'OPEN',
    bookingStatus: count > 0 ? booked : free,
    seatsCount: count,
    version,
    startDateTime: `${date}T18:00:00`,
    endDateTime: `${date}T19:30:00`,
    photoUrl: photoOf(event),
    guestDetails: guests,
    ...(venue
      ? { seminarVenueDetails: venue }
      : { webinarIndicator: 'Y', webinarUrl: `${site}/live/${id}`, passcode }),
    ...(event.isRecorded && { replayUrl: `${site}/replay/${id}` }),
  };
}

function bookings({ customer }: ServiceCall): Bookings {
  const seats = seatsOf(customer);
  const seminars = events.flatMap((event) => {
    const taken = seats.get(event.id);
    // An event for which the customer has no entry among his seats stays hidden. A past event is
    // listed only if he held seats, a coming one even with a count of 0.
    const isShown = taken && (taken.count > 0 || event.date >= today());
    return isShown ? [describe(event, taken)] : [];
  });
  // Counts the entries already described, so the totals always agree with the list. Those with
  // 'IA' or 'IC' are in neither total.
  const count = (status: string) => seminars.filter(({ bookingStatus }) => bookingStatus === status).length;
  return { seminars, bookedSeminarsCount: count('IB'), attendedSeminarsCount: count('AA') };
}

/**
 * What an update must look like; a body that doesn't fit makes v.parse throw before any seat is
 * touched. A country code needs its plus sign: '+65' passes, '65' doesn't. Without guestDetails
 * the list of guests is empty.
 */
const change = v.object({
  seminarId: v.string(),
  seatsCount: v.number(),
  screenIndicator: v.picklist(['EXPLORE', 'GOING']),
  bookingStatus: v.picklist(['IB', 'IC']),
  version: v.number(),
  guestDetails: v.optional(
    v.array(
      v.object({
        countryCode: v.pipe(v.string(), v.regex(/^\+\d{1,3}$/)),
        mobileNumber: v.pipe(v.string(), v.regex(/^\d{1,18}$/)),
      }),
    ),
    [],
  ),
});

/** A picture for each event: hills under a low sun, in a colour of its own. */
function paint(place: number): Response {
  // Each place turns the hue by 47 degrees: place 0 gives 200, place 1 gives 247. Place 4 gives
  // 388, which CSS reads as 28, so large numbers do no harm.
  const hue = 200 + place * 47;
  const hill = (light: number, path: string) => `<path fill="hsl(${hue} 45% ${light}%)" d="${path}"/>`;
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 14" width="640" height="280">
${hill(88, 'M0 0h32v14H0z')}<circle cx="${6 + place * 4}" cy="5" r="2.4" fill="#f6c35b"/>
${hill(62, 'M0 14V9q8-5 16 0t16-2v7z')}${hill(38, 'M0 14v-3q10-4 18 0t14-1v4z')}</svg>`;
  return new Response(picture, { headers: { 'content-type': 'image/svg+xml' } });
}

/** Who looks after the customer, and the events to which he is invited. */
export const relationship: Answers = {
  rules: {
    featureRules: {
      isEventBookingEntryEnabled: true,
      isEventBookingGuestEntryEnabled: true,
      isEventBookingNPSFlowEnabled: true,
      isRMIntroEntryEnabled: true,
    },
    functionsEligible: {
      isappRatingEnabledModule: { DIGITAL_LOUNGE_SEMINAR: true, DIGITAL_LOUNGE_WEBINAR: true },
    },
  },
  ways: [
    {
      group: 'Services',
      label: 'Your lounge',
      key: 'LUMORA_LOUNGE',
      shows: 'Your lounge',
      customer: 'demo-premium',
    },
    {
      group: 'Services',
      label: 'Events and seminars',
      key: 'LUMORA_EVENTBOOKING',
      shows: 'Pellander events',
      leave: ['back'],
      customer: 'demo-private',
    },
  ],
  documents: Object.fromEntries(events.map((event, place) => [photoOf(event), () => paint(place)])),
  services: {
    'rmIntroDetail/getRMDetails': protect('authentication/RMIntro', ({ customer, query }: ServiceCall) => {
      const manager = managerOf(customer);
      // A customer without a manager gets an empty answer, not a refusal, whatever codes were
      // sent.
      if (!manager) return {};
      const office = officeOf(customer);
      // The first comparison also covers a customer without an office: it then fails against
      // undefined, and the lines after it, which read office without a question mark, are not
      // reached.
      const isRight =
        query.get('domicileAccountOfficerCode') === office?.customerAccountOffice &&
        query.get('domicileBranchCode') === office.branchCode &&
        query.get('domicileDepartmentCode') === office.deptCode &&
        query.get('relationshipPricingGroup') === pricingGroup;
      if (!isRight) throw new Refusal('NO_SUCH_OFFICE', 'Nobody looks after customers there.');
      return {
        accountOfficerUserId: manager.id,
        accountOfficerName: manager.name,
        accountOfficerPhoneNumber: manager.phone,
        accountOfficerMobileNumber: manager.mobile,
        accountOfficerEmailAddress: `${manager.name.replace(' ', '.')}@example.com`.toLowerCase(),
      };
    }),
    'networkEvent/bookings': bookings,
    'networkEvent/update': ({ customer, body }) => {
      const { seminarId, seatsCount, screenIndicator, bookingStatus, version, guestDetails } = v.parse(
        change,
        body,
      );
      // An unknown event or one without seats counts as 0, so as not going. With 2 seats in the
      // books and 'EXPLORE' from the app, the two disagree and the update is refused.
      const isGoing = (seatsOf(customer).get(seminarId)?.count ?? 0) > 0;
      if (isGoing !== (screenIndicator === 'GOING'))
        throw new Refusal('CHANGED_SINCE', 'You have changed this reservation elsewhere.');
      // A booking that is cancelled gives all its seats back.
      const isCancelled = bookingStatus === 'IC';
      // Cancelling overrides what else was sent: 'IC' with seatsCount 2 and a guest is passed on
      // as 0 seats and no guests. The version goes on just as the app sent it.
      takeSeats(customer, seminarId, {
        count: isCancelled ? 0 : seatsCount,
        version,
        guests: isCancelled ? [] : guestDetails,
      });
      return {};
    },
  },
};
