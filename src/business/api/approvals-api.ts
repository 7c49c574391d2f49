import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ServiceReply } from '#core/calls/reply';
import type { Fields } from '#core/calls/request';
import { ApiBase } from './api-base';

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

  /** Another company may no longer look at his accounts. */
  apiRevokeThirdPartyeConsent(consumerClientId: string): Observable<ServiceReply | null> {
    const operation = 'RevokeCustomerAgreementConsentAuthorizedPartner';
    return this.request('openBanking', operation, { consumerClientId });
  }
}
