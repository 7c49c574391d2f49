import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

/** How a credit card takes payments for which nobody sees it. */
export interface NotPresentLimit {
  readonly cardId: string;
  readonly cardName: string;
  /** Masked. */
  readonly cardNumber: string;
  readonly currency: string;
  readonly creditLimit: Decimal;
  /** The most of a day. Missing: the credit limit alone counts. */
  readonly dailyLimit?: Decimal;
}

@Injectable({ providedIn: 'root' })
export class NotPresentApi extends ApiBase {
  /** Of all the customer's credit cards that are in use. */
  limits(): Observable<ServiceReply<readonly NotPresentLimit[]> | null> {
    return this.requestWithoutRow('cardnotpresent', 'cardnotpresent');
  }

  /** Without an amount, the card has no such limit any more. */
  update(cardId: string, dailyLimit: Decimal | undefined): Observable<ServiceReply | null> {
    return this.requestWithoutRow('cardnotpresent', 'update', {
      cardId,
      isOn: dailyLimit !== undefined,
      dailyLimit,
    });
  }
}
