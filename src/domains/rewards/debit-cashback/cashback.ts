/** What comes back at once from the shops where the customer pays with a debit card. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import type { EarnedMoney } from '../shared/money-back';

export interface DebitCard {
  readonly cardId: string;
  readonly displayCardNumber: string;
}

export interface ShopOffer {
  readonly merchantName: string;
  readonly percent: number;
  readonly site: string;
}

export interface Cashback extends EarnedMoney {
  /** Of which it is. Nothing where the customer has no card that pays in shops. */
  readonly cardId?: string;
  readonly cards: readonly DebitCard[];
  readonly offers: readonly ShopOffer[];
}

@Injectable({ providedIn: 'root' })
export class CashbackApi extends ApiBase {
  /** Of this card, else of the first. */
  getCashback(cardId: unknown): Observable<ServiceReply<Cashback> | null> {
    return this.requestWithoutRow('debitRewards', 'instantCashback', { cardId });
  }
}
