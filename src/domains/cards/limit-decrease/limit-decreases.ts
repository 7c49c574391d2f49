import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

/** A card whose limit can be lowered. */
export interface LowerableCard {
  readonly cardId: string;
  readonly cardName: string;
  /** Masked. */
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  readonly creditLimit: Decimal;
  /** It covers what the customer owes. */
  readonly leastLimit: Decimal;
}

/** What the bank has made of the limit. */
export type Lowered = Partial<Pick<LowerableCard, 'creditLimit'>>;

@Injectable({ providedIn: 'root' })
export class LimitDecreases extends ApiBase {
  private readonly steps = inject(Steps);

  lowerableCards(): Observable<ServiceReply<readonly LowerableCard[]> | null> {
    return this.requestWithoutRow('creditLimit', 'lowerableCards');
  }

  lower({ cardId }: LowerableCard, creditLimit: Decimal): Plan<Lowered> {
    return this.steps
      .given({ cardId, creditLimit })
      .request((order) => this.requestWithoutRow<Lowered>('creditLimit', 'lower', order), {
        whereToLook: 'accounts',
      });
  }
}

/** Limits are whole amounts. */
export const canBecome = (limit: Decimal, { leastLimit, creditLimit }: LowerableCard): boolean =>
  new Big(limit).gte(leastLimit) && new Big(limit).lt(creditLimit) && new Big(limit).mod(1).eq(0);
