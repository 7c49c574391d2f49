import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import { ApiBase } from './api-base';

export interface AccountOfficer {
  /** Missing: the customer has no manager of his own. */
  readonly accountOfficerUserId?: string;
  readonly accountOfficerName?: string;
  readonly accountOfficerPhoneNumber?: string;
  readonly accountOfficerMobileNumber?: string;
  readonly accountOfficerEmailAddress?: string;
}

/** Whom the customer brings along. */
export interface Guest {
  /** What is dialled before the number, such as "+65". */
  readonly countryCode: string;
  readonly mobileNumber: string;
}

/** An event, and what the customer has to do with it. */
export interface Seminar {
  readonly seminarId: string;
  readonly seminarName: string;
  readonly seminarDescription: string;
  readonly seminarLecturerSpeaker: string;
  /** "OPEN" and "POSTPONE": it is still to take place. */
  readonly seminarStatus: string;
  /** "IA": he can reserve seats, "IB": he has some, "IC": he has given them back, "AA": he was there. */
  readonly bookingStatus: string;
  readonly seatsCount: number;
  /** As many as he can have. */
  readonly seatsLimit: number;
  /** Goes back with every change. */
  readonly version: number;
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
  readonly bookedSeminarsCount: number;
  readonly attendedSeminarsCount: number;
}

export interface SeminarBooking {
  readonly seminarId: string;
  /** As the customer has chosen it. */
  readonly seatsCount: string | number;
  /** "EXPLORE": he is new to the event, "GOING": he has a seat. */
  readonly seminarStatus: string;
  /** "IB": to be booked, "IC": to be cancelled. */
  readonly bookingStatus: string;
  readonly version: string | number;
  readonly guestDetails?: readonly Guest[];
  readonly updatedByUserId?: string;
  readonly createdByUserId?: string;
}

/** Who looks after the customer, and to what he is invited. */
@Injectable({ providedIn: 'root' })
export class RelationshipApi extends ApiBase {
  getRMDetails(): Observable<ServiceReply<AccountOfficer> | null> {
    const { customerAccountOffice, branchCode, deptCode, accountClusters } =
      this.appStore.getCustomerProfile() ?? {};
    return this.request('rmIntroDetail', 'getRMDetails', null, {
      queryParam: {
        domicileAccountOfficerCode: customerAccountOffice,
        domicileBranchCode: branchCode,
        domicileDepartmentCode: deptCode,
        relationshipPricingGroup: accountClusters?.[0]?.objAccountInfoTab?.[0]?.relationshipPricingGroup,
      },
    });
  }

  /** All events to which he is invited, also those for which he has no seat. */
  getSeminarBookings(): Observable<ServiceReply<SeminarBookings> | null> {
    return this.request('networkEvent', 'bookings');
  }

  /** Books seats, changes their number or gives them back. */
  updateSeminarBooking(booking: SeminarBooking): Observable<ServiceReply | null> {
    const { seminarId, seatsCount, seminarStatus, bookingStatus, version, guestDetails } = booking;
    return this.request('networkEvent', 'update', {
      seminarId,
      seatsCount: Number(seatsCount),
      screenIndicator: seminarStatus,
      bookingStatus,
      version,
      guestDetails,
      updatedByUserId: booking.updatedByUserId ?? booking.createdByUserId,
    });
  }
}
