/** What a new card brings to whoever uses it well. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import { type Day, readDay } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { type SpendingTarget, spendingTargetIn } from '../shared/spending-target';

export interface WelcomeOffer {
  /** Without it, nobody can ask for the terms. */
  readonly id?: string;
  readonly gift: string;
  /** The last day on which purchases count. */
  readonly endDate?: Day;
  readonly goal?: SpendingTarget;
}

/** Some terms are a paper. */
export const isAddress = (terms: string): boolean => /^(https:\/)?\/\S+$/.test(terms);

@Injectable({ providedIn: 'root' })
export class WelcomeGifts extends ApiBase {
  /** @param currency the card's, for a goal that comes without its own. */
  getWelcomeWidgetOffer(cardId: string, currency?: string) {
    return this.call('rewardsWelcome/getOffer', { body: { offerType: 'WelcomeOffer', cardId } }).pipe(
      map((told): { readonly offer?: WelcomeOffer } => {
        if (Object.keys(told).length === 0) return {};
        const { id, gift = '', endDate, currencyCode = currency } = told;
        const goal = spendingTargetIn({ ...told, currencyCode });
        return { offer: { id, gift, endDate: readDay(endDate), goal } };
      }),
    );
  }

  getDetailsForWelcomeOffer(offerId: string) {
    return this.call('rewardsWelcome/getDetails', { body: { offerId, status: 'FULFILLMENT_ONGOING' } });
  }
}
