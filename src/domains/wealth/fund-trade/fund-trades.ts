import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

/** What only pages ask the bank for when a fund is bought. All else is in `MutualFundApiService`. */
@Injectable({ providedIn: 'root' })
export class FundTrades extends ApiBase {
  /** Whether these people have agreed to the terms for fund accounts before. */
  checkCustomerAgreementAccountOpening(
    relationshipId: string,
  ): Observable<ServiceReply<{ readonly consentGivenFlag: boolean }> | null> {
    return this.request(
      'mutualFund',
      'customerAgreementAccountOpening',
      {},
      { queryParam: { relationshipId } },
    );
  }
}
