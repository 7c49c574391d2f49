/*
 * Finds out what has become of the offer that a link names by its reference. It asks for the offer
 * and for the customer's pending applications together, then gives back the offer, the application
 * already begun for it, or undefined where the lookup finds nothing. `sgDeeplinkInit` tells the
 * first two apart by the presence of the `pending` key.
 */
import { inject, Injectable } from '@angular/core';
import { forkJoin, map, type Observable } from 'rxjs';
import { foremost } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { OffersApi } from '#business/api/offers-api';
import type { Offer } from '#lumora/stores/values';

/** What has become of an offer: it waits to be taken up, an application for it waits to be finished, or it is gone. */
type Standing = { readonly offer: Offer } | { readonly pending: Pending } | undefined;

interface Pending {
  readonly applicationId: string;
  readonly segCode: string;
}

@Injectable({ providedIn: 'root' })
export class OfferReferences extends ApiBase {
  private readonly offers = inject(OffersApi);

  getofferstatus(reference: string): Observable<Standing> {
    // `forkJoin` emits once both calls have completed, and an error in either one fails the whole
    // lookup.
    return forkJoin([this.getDeeplinkService(reference), this.offers.pendingGetMoreOffers()]).pipe(
      map(([{ recommendedOffers = [] }, pending]) => {
        const offer = foremost(recommendedOffers);
        if (!offer) return undefined;
        const { campaignId: cpid, waveId: wvid, offerId, offerExpiryDate, latestOfferStatus } = offer;
        // Both ids have to agree. Ids missing from an application get a default while those
        // missing from the offer stay undefined, so two gaps never count as a match.
        const isItsOwn = ({ campaignId = '', waveId = '' }) => campaignId === cpid && waveId === wvid;
        // Applications are searched only at status 'K'. If none matches even then, the offer
        // itself is returned below.
        const begun =
          latestOfferStatus === 'K'
            ? pending?.find(({ marketingCampaignOfferDetails: of = {} }) => isItsOwn(of))
            : undefined;
        const { productCode: pcode, customerSegment: segCode = '' } = offer;
        if (begun) return { pending: { applicationId: begun.applicationId, segCode } };
        return { offer: { cpid, pcode, segCode, wvid, offerId, offerExpiryDate } };
      }),
    );
  }

  private getDeeplinkService(referenceId: string) {
    return this.call('offers/offerLookup', { body: { referenceId } });
  }
}
