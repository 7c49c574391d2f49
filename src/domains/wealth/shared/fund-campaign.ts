import { inject, Injectable } from '@angular/core';
import { mergeMap } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import type { ReviewedPurchase } from './fund-records';

/** The campaign that offers investors a lower fee for one fund. */
export const fundCampaign = 'RETAIL_MU_PRICE_DIY';

export const hasDiscount = ({ fees }: Pick<ReviewedPurchase, 'fees'>): boolean =>
  fees.some(({ discountedFeeAmount }) => discountedFeeAmount !== undefined);

@Injectable({ providedIn: 'root' })
export class FundCampaign extends ApiBase {
  private readonly offers = inject(OffersApi);

  /** The customer has used the offer: its campaign ends for him. Nobody has to know how that call ends. */
  updateOffersStatus(): void {
    this.offers
      .nboArray(({ campaignId }) => campaignId === fundCampaign)
      .pipe(
        mergeMap((found) => found ?? []),
        mergeMap(({ campaignId, waveId }) => {
          this.offers.takeUp(fundCampaign);
          const body = { campaignId, waveId, offerStatus: 'ACCEPTED' } as const;
          return this.call('ebrokerage/updateOfferStatus', { body });
        }),
      )
      .subscribe({ error: () => undefined });
  }
}
