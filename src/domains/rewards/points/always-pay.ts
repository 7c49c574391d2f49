/** Points that pay the smaller purchases of a card by themselves. */
import { Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { orAsk } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';

export interface AlwaysPay {
  readonly currencyCode: string;
  /** Points pay no smaller purchase. */
  readonly minimumAmount: Decimal;
  /** One of them is the most that a purchase may come to. */
  readonly amountOptions: readonly Decimal[];
  /** Months. */
  readonly periodOptions: readonly number[];
  /** While they pay. */
  readonly enrollment?: { readonly amountLimit: Decimal; readonly endDate: Day };
}

type Reply = Observable<ServiceReply<AlwaysPay> | null>;

/** Each answers how things stand. */
@Injectable({ providedIn: 'root' })
export class AlwaysPayApi extends ApiBase {
  settings(cardId: string): Reply {
    return this.requestWithoutRow('rewardsRedeem', 'alwaysPWPInquiry', { cardId });
  }

  enrol(cardId: string, terms: { readonly amountLimit: Decimal; readonly months: number }): Reply {
    return this.change('alwaysPWPEnrollment', { cardId, ...terms });
  }

  deEnrol(cardId: string): Reply {
    return this.change('alwaysPWPDeenrollment', { cardId });
  }

  private change(operation: string, order: { readonly cardId: string }): Reply {
    return this.requestWithoutRow<AlwaysPay>('rewardsRedeem', operation, order).pipe(
      orAsk(() => this.settings(order.cardId)),
    );
  }
}
