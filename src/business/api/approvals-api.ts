import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { ServiceReply } from '#core/calls/reply';
import { ApiBase } from './api-base';

export type PartyType = 'BANK' | 'GOVERNMENT' | 'INSURER';

/** Who may look at the customer's accounts. */
export interface AuthorizedPartner {
  readonly consumerClientId: string;
  readonly consumerName: string;
  readonly partyType: PartyType;
  readonly consentId: string;
  readonly consentDate: Day;
  readonly expiryDate: Day;
  /** The customer has taken it back before it could run out. */
  readonly revokedDate?: Day;
}

/** Those in force, or those that have run out or were taken back. */
export type ConsentStatus = 'active' | 'archived';

/** To whom the customer has given his yes. */
@Injectable({ providedIn: 'root' })
export class ApprovalsApi extends ApiBase {
  /** Asked anew each time: the customer may have dealt with them elsewhere. */
  getOutgoingAuthorizedPartners(
    status: ConsentStatus = 'active',
  ): Observable<ServiceReply<readonly AuthorizedPartner[]> | null> {
    return this.request('openBanking', 'authorizedPartners', null, { queryParam: { status } });
  }

  /** The company may no longer look at his accounts. With a consent's id, only that one ends. */
  apiRevokeThirdPartyeConsent(consumerClientId: string, consentId?: string): Observable<ServiceReply | null> {
    const operation = 'RevokeCustomerAgreementConsentAuthorizedPartner';
    return this.request('openBanking', operation, { consumerClientId, consentId });
  }
}
