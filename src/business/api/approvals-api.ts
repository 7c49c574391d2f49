import { Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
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
}

/** To whom the customer has given his yes. */
@Injectable({ providedIn: 'root' })
export class ApprovalsApi extends ApiBase {
  /** Asked for once, and again after each consent that he takes back. Null when the bank can't say. */
  getOutgoingAuthorizedPartners(): Observable<readonly AuthorizedPartner[] | null> {
    return this.once('authorizedPartners', () => this.request('openBanking', 'authorizedPartners'));
  }

  /** The company may no longer look at his accounts. */
  apiRevokeThirdPartyeConsent(consumerClientId: string): Observable<ServiceReply | null> {
    const forget = () => this.advStore.dropObservable('authorizedPartners');
    const operation = 'RevokeCustomerAgreementConsentAuthorizedPartner';
    return this.request('openBanking', operation, { consumerClientId }).pipe(
      tap({ next: forget, error: forget }),
    );
  }
}
