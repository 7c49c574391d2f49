import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';
import { type CardDetails, cardDetailsIn } from '#domains/cards/shared/card-details';

interface Listing {
  readonly cardDetails: readonly CardDetails[];
}

@Injectable({ providedIn: 'root' })
export class CardListingApi extends ApiBase {
  /** All of the customer's cards, and those that others have on his accounts. */
  apiCardListing(): Observable<ServiceReply<Listing> | null> {
    const profile = this.appStore.getCustomerProfile();
    return this.requestWithoutRow<Partial<Listing>>('manageCard', 'cardListing', {
      withSupplementary: true,
    }).pipe(readBy(({ cardDetails }) => ({ cardDetails: cardDetailsIn(needed(cardDetails), profile) })));
  }
}
