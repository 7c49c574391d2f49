import { anything, id, maybe, number, text, word } from '../fields';
import type { ServiceRows } from '../rows';

/** "IA": he can reserve seats, "IB": he has some, "IC": he has given them back, "AA": he was there. */
const bookingStatus = word('IA', 'IB', 'IC', 'AA');
/** What is dialled before the number, such as "+65", and the number. */
const guestDetails = [{ countryCode: text, mobileNumber: text }];
/** Goes back with every change, as it has come. */
const version = anything;

/** Seminars to which the bank invites its customers. */
export const networkEvent = {
  /** All events to which the customer is invited, also those for which he has no seat. */
  'networkEvent/bookings': {
    reply: {
      seminars: [
        {
          seminarId: id,
          seminarName: text,
          seminarDescription: text,
          seminarLecturerSpeaker: text,
          /** "OPEN" and "POSTPONE": it is still to take place. */
          seminarStatus: text,
          bookingStatus,
          seatsCount: number,
          version,
          startDateTime: text,
          endDateTime: text,
          /** "Y": it takes place online, and not at a venue. */
          webinarIndicator: text,
          seminarVenueDetails: text,
          webinarUrl: text,
          passcode: text,
          /** Of the recording. */
          replayUrl: text,
          photoUrl: text,
          guestDetails,
        },
      ],
      bookedSeminarsCount: number,
      attendedSeminarsCount: number,
    },
  },

  /** Books seats, changes their number or gives them back. */
  'networkEvent/update': {
    body: {
      seminarId: text,
      seatsCount: number,
      /** "EXPLORE": he is new to the event, "GOING": he has seats. */
      screenIndicator: text,
      bookingStatus: text,
      version,
      guestDetails: maybe(guestDetails),
      updatedByUserId: maybe(text),
    },
  },
} as const satisfies ServiceRows;
