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

export interface SeminarBooking {
  readonly seminarId: string;
  /** As the customer has chosen it. */
  readonly seatsCount: string | number;
  /** "EXPLORE": he is new to the event, "GOING": he has a seat. */
  readonly seminarStatus: string;
  /** "IB": to be booked, "IC": to be cancelled. */
  readonly bookingStatus: string;
  readonly version: string | number;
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

  /** Books seats, changes their number or gives them back. */
  updateSeminarBooking(booking: SeminarBooking): Observable<ServiceReply | null> {
    const { seminarId, seatsCount, seminarStatus, bookingStatus, version } = booking;
    return this.request('networkEvent', 'update', {
      seminarId,
      seatsCount: Number(seatsCount),
      screenIndicator: seminarStatus,
      bookingStatus,
      version,
      updatedByUserId: booking.updatedByUserId ?? booking.createdByUserId,
    });
  }
}
