import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { EntryOf, Reply } from '#bank/calls';
import { type Having, numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';

/** Whom the customer brings along. */
export interface Guest {
  /** What is dialled before the number, such as "+65". */
  readonly countryCode: string;
  readonly mobileNumber: string;
}

/** An event, and what the customer has to do with it. What the bank doesn't say is empty. */
export interface Seminar {
  readonly seminarId: string;
  readonly seminarName: string;
  readonly seminarDescription: string;
  readonly seminarLecturerSpeaker: string;
  /** "OPEN" and "POSTPONE": it is still to take place. */
  readonly seminarStatus: string;
  /** "IA": he can reserve seats, "IB": he has some, "IC": he has given them back, "AA": he was there. */
  readonly bookingStatus: string;
  readonly seatsCount?: number;
  /** Goes back with every change. */
  readonly version: unknown;
  readonly startDateTime: string;
  readonly endDateTime: string;
  /** "Y": it takes place online, and not at a venue. */
  readonly webinarIndicator?: string;
  readonly seminarVenueDetails?: string;
  readonly webinarUrl?: string;
  readonly passcode?: string;
  /** Of the recording. */
  readonly replayUrl?: string;
  readonly photoUrl?: string;
  readonly guestDetails?: readonly Guest[];
}

export interface SeminarBookings {
  readonly seminars: readonly Seminar[];
  readonly bookedSeminarsCount?: number;
  readonly attendedSeminarsCount?: number;
}

interface SeminarBooking {
  readonly seminarId: string;
  /** As the customer has chosen it. */
  readonly seatsCount: string | number;
  /** "EXPLORE": he is new to the event, "GOING": he has a seat. */
  readonly seminarStatus: string;
  /** "IB": to be booked, "IC": to be cancelled. */
  readonly bookingStatus: string;
  readonly version: unknown;
  readonly guestDetails?: readonly Guest[];
  readonly updatedByUserId?: string;
  readonly createdByUserId?: string;
}

/** To what the customer is invited. */
@Injectable({ providedIn: 'root' })
export class Seminars extends ApiBase {
  /** All events to which he is invited, also those for which he has no seat. */
  getSeminarBookings() {
    return this.call('networkEvent/bookings').pipe(
      map(({ seminars, bookedSeminarsCount, attendedSeminarsCount }): SeminarBookings => ({
        seminars: listed(seminarIn, listed('seminarId', seminars)),
        bookedSeminarsCount: numberIn(bookedSeminarsCount),
        attendedSeminarsCount: numberIn(attendedSeminarsCount),
      })),
    );
  }

  /** Books seats, changes their number or gives them back. */
  updateSeminarBooking(booking: SeminarBooking) {
    const { seminarId, seatsCount, seminarStatus, bookingStatus, version, guestDetails } = booking;
    return this.call('networkEvent/update', {
      body: {
        seminarId,
        seatsCount: Number(seatsCount),
        screenIndicator: seminarStatus,
        bookingStatus,
        version,
        guestDetails,
        updatedByUserId: booking.updatedByUserId ?? booking.createdByUserId,
      },
    });
  }
}

type Told = Having<'seminarId', EntryOf<Reply<'networkEvent/bookings'>['seminars']>>;

const bookingStatuses = ['IA', 'IB', 'IC', 'AA'] as const;

/** Nothing where nobody can tell whether the customer is going. */
function seminarIn({ guestDetails, ...told }: Told): readonly Seminar[] {
  const bookingStatus = bookingStatuses.find((one) => one === told.bookingStatus);
  if (!bookingStatus) return [];
  return [
    {
      seminarName: '',
      seminarDescription: '',
      seminarLecturerSpeaker: '',
      seminarStatus: '',
      version: '',
      startDateTime: '',
      endDateTime: '',
      ...told,
      bookingStatus,
      seatsCount: numberIn(told.seatsCount),
      guestDetails: guestDetails?.map(({ countryCode = '', mobileNumber = '' }) => ({
        countryCode,
        mobileNumber,
      })),
    },
  ];
}
