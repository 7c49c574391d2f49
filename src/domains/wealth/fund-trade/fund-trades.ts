import { inject, Injectable } from '@angular/core';
import { mergeMap, type Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import type { ServiceReply } from '#core/calls/reply';
import { fundCampaign } from '../shared/fund-purchase';

/** What only pages ask the bank for when a fund is bought. All else is in `MutualFundApiService`. */
@Injectable({ providedIn: 'root' })
export class FundTrades extends ApiBase {
  private readonly offers = inject(OffersApi);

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

  /** The customer has used the offer: its campaign ends for him. Nobody has to know how that call ends. */
  updateOffersStatus(): void {
    this.offers
      .nboArray(({ campaignId }) => campaignId === fundCampaign)
      .pipe(
        mergeMap((found) => found ?? []),
        mergeMap(({ campaignId, waveId }) => {
          this.offers.takeUp(fundCampaign);
          return this.request('ebrokerage', 'updateOfferStatus', {
            campaignId,
            waveId,
            offerStatus: 'ACCEPTED',
          });
        }),
      )
      .subscribe({ error: () => undefined });
  }
}
