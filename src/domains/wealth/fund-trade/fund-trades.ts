import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { isSet } from '#core/calls/reply';

/** What only pages ask the bank for when a fund is bought. All else is in `FundOrdersApi`. */
@Injectable({ providedIn: 'root' })
export class FundTrades extends ApiBase {
  /** Whether these people have agreed to the terms for fund accounts before. */
  checkCustomerAgreementAccountOpening(relationshipId: string) {
    return this.call('mutualFund/customerAgreementAccountOpening', { query: { relationshipId } }).pipe(
      map(({ consentGivenFlag }) => isSet(consentGivenFlag)),
    );
  }
}
