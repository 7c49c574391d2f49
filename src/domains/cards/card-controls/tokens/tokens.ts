import { Injectable } from '@angular/core';
import { ApiBase } from '#business/api/api-base';

/** A shop that has a card on file. */
export interface MerchantToken {
  readonly merchantId: string;
  readonly merchantName: string;
  /** It may charge the card. */
  readonly isOn: boolean;
}

@Injectable({ providedIn: 'root' })
export class MerchantTokens extends ApiBase {
  getTokens(cardId: string) {
    return this.requestWithoutRow<{ readonly tokens: readonly MerchantToken[] }>('cards', 'merchantTokens', {
      cardId,
    });
  }

  /** After the step-up "merchantToken". */
  turn(cardId: string, merchantId: string, isOn: boolean) {
    return this.requestWithoutRow('cards', 'turnMerchantToken', { cardId, merchantId, isOn });
  }
}
