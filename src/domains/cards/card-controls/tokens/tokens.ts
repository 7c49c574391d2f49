import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { isSet } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';

/** A shop that has a card on file. */
export interface MerchantToken {
  readonly merchantId: string;
  readonly merchantName: string;
  /** It may charge the card. Nothing where the bank doesn't tell. */
  readonly isOn?: boolean;
}

@Injectable({ providedIn: 'root' })
export class MerchantTokens extends ApiBase {
  getTokens(cardId: string) {
    return this.call('cards/merchantTokens', { body: { cardId } }).pipe(
      map(({ tokens }) =>
        listed('merchantId', tokens).map(
          ({ merchantId, merchantName = merchantId, isOn }): MerchantToken => ({
            merchantId,
            merchantName,
            isOn: isSet(isOn),
          }),
        ),
      ),
    );
  }

  /** After the step-up "merchantToken". */
  turn(cardId: string, merchantId: string, isOn: boolean) {
    return this.call('cards/turnMerchantToken', { body: { cardId, merchantId, isOn } });
  }
}
