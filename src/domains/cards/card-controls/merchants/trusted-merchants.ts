import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import { listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';

/** Shops that a card pays without asking. */
@Injectable({ providedIn: 'root' })
export class TrustedMerchants extends ApiBase {
  /** The names of the shops that a card trusts; with a word, of those that have it in their names. */
  getInquiryMerchanttDetails(cardId: string, merchantName?: string) {
    return this.call('viewAndDeleteTrustedMerchant/viewMerchantList', {
      body: { cardId, merchantName },
    }).pipe(
      map(({ cardDetails }) =>
        needed(cardDetails)
          // Of a card that trusts nobody, the bank sends a shop without a name.
          .flatMap(({ merchantDetails }) => listedOrNone('merchantName', needed(merchantDetails)))
          .map((merchant) => merchant.merchantName),
      ),
    );
  }

  /** From then on the customer confirms each payment there. */
  deleteTrustedMerchant(cardId: string, merchantName: string) {
    return this.call('viewAndDeleteTrustedMerchant/deleteMerchant', { body: { cardId, merchantName } });
  }
}
