import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { cardDetailsIn } from '#domains/cards/shared/card-details';

@Injectable({ providedIn: 'root' })
export class CardListingApi extends ApiBase {
  /** All of the customer's cards, and those that others have on his accounts. */
  apiCardListing() {
    const profile = this.appStore.getCustomerProfile();
    return this.call('manageCard/cardListing', { body: { withSupplementary: true } }).pipe(
      map(({ cardDetails }) => ({ cardDetails: cardDetailsIn(needed(cardDetails), profile) })),
    );
  }
}
