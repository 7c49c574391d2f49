/** Points that pay the smaller purchases of a card by themselves. */
import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { type Decimal, readDecimal } from '#base/money';
import { numberIn } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';

export interface AlwaysPay {
  readonly currencyCode?: string;
  /** Points pay no smaller purchase. */
  readonly minimumAmount?: Decimal;
  /** One of them is the most that a purchase may come to. */
  readonly amountOptions: readonly Decimal[];
  /** Months. */
  readonly periodOptions: readonly number[];
  /** While they pay. */
  readonly enrollment?: { readonly amountLimit?: Decimal; readonly endDate?: Day };
}

@Injectable({ providedIn: 'root' })
export class AlwaysPayApi extends ApiBase {
  settings(cardId: string) {
    return this.call('rewardsRedeem/alwaysPWPInquiry', { body: { cardId } }).pipe(map(settingsIn));
  }

  enrol(cardId: string, terms: { readonly amountLimit: Decimal; readonly months: number }) {
    return this.call('rewardsRedeem/alwaysPWPEnrollment', { body: { cardId, ...terms } });
  }

  deEnrol(cardId: string) {
    return this.call('rewardsRedeem/alwaysPWPDeenrollment', { body: { cardId } });
  }
}

function settingsIn(told: Reply<'rewardsRedeem/alwaysPWPInquiry'>): AlwaysPay {
  // Without any of it, the bank hasn't said that they don't pay.
  needed(Object.keys(told)[0]);
  const { currencyCode, minimumAmount, amountOptions = [], periodOptions = [], enrollment } = told;
  return {
    currencyCode,
    minimumAmount: readDecimal(minimumAmount),
    amountOptions: amountOptions.flatMap((amount) => readDecimal(amount) ?? []),
    periodOptions: periodOptions.flatMap((months) => numberIn(months) ?? []),
    enrollment: enrollment && { ...enrollment, amountLimit: readDecimal(enrollment.amountLimit) },
  };
}
