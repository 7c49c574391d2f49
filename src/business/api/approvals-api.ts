import { Injectable } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import type { Day } from '#base/days';
import type { ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { ApiBase } from './api-base';

/** A company that may look at the customer's accounts. */
export interface AuthorizedPartner {
  readonly consumerClientId: string;
  readonly consumerName: string;
  readonly consentId: string;
  readonly consentDate: Day;
}

/** What waits for the customer's yes, and to whom he has given it. */
@Injectable({ providedIn: 'root' })
export class ApprovalsApi extends ApiBase {
  /** The orders that wait, and those that have waited. */
  updateTransactions(): Observable<ServiceReply | null> {
    return this.request('transactionCorner', 'getTransactionsV2', { isNewRequest: 'true' });
  }

  /** What he has to read before he approves. */
  getDocument(queryParam: Fields): Observable<ServiceReply | null> {
    return this.request('transactionCorner', 'getDocumentV2', {}, { queryParam });
  }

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
