/** What comes back at once from the shops where the customer pays with a debit card. */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { proposed, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { AppUtils } from '#core/market/app-utils';
import { type EarnedMoney, earnedMoneyIn } from '../shared/money-back';

export interface DebitCard {
  readonly cardId: string;
  readonly displayCardNumber: string;
}

export interface ShopOffer {
  readonly merchantName: string;
  readonly percent?: number | string;
  /** Missing where it only gives something back at its till, or where the bank doesn't say it. */
  readonly site?: string;
}

export interface Cashback extends EarnedMoney {
  /** Of which it is, if the bank says so. */
  readonly cardId?: string;
  /** Nothing where the customer has no card that pays in shops. */
  readonly cards?: readonly DebitCard[];
  readonly offers: readonly ShopOffer[];
}

@Injectable({ providedIn: 'root' })
export class CashbackApi extends ApiBase {
  private readonly utils = inject(AppUtils);

  /** Of this card, else of the first. */
  getCashback(cardId = '') {
    return this.call('debitRewards/instantCashback', { body: { cardId } }).pipe(
      map((told): Cashback => {
        const { currencyCode, entries } = earnedMoneyIn(told, this.utils.getLocalCurrency());
        const hasNoCard = !told.cardId && told.cards?.length === 0;
        const cards = listedOrNone('cardId', told.cards).map(({ cardId: id, displayCardNumber = '' }) => ({
          cardId: id,
          displayCardNumber,
        }));
        return {
          currencyCode,
          // For who has a card, the page is about these, also where the bank leaves out the cards.
          entries: hasNoCard ? undefined : needed(entries),
          cardId: told.cardId ?? proposed(cards, (card) => card.cardId === cardId)?.cardId,
          cards: hasNoCard ? undefined : cards,
          offers: listedOrNone('merchantName', told.offers),
        };
      }),
    );
  }
}
