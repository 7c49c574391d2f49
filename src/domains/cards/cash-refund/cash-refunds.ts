import type { Heard } from '#base/words';
import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import type { Decimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import type { ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';

export const reasons = ['PAID_TWICE', 'WRONG_AMOUNT', 'WRONG_CARD', 'MERCHANT'] as const;
export type Reason = (typeof reasons)[number];

export const kinds = ['Card', 'Account'] as const;
export type Kind = (typeof kinds)[number];

/** A card or an account of the customer's. */
export interface Party {
  readonly kind: Heard<Kind>;
  readonly accountId: string;
  readonly name: string;
  /** Masked. */
  readonly displayNumber: string;
}

/** A card on which there is more than the customer owes, and where that can go. */
export interface Overpaid {
  readonly card: Party;
  readonly currency: string;
  readonly amount: Decimal;
  readonly destinations: readonly Party[];
}

export interface Refund {
  readonly cardId: string;
  readonly amount: Decimal;
  readonly reason: Reason;
  /** The `accountId` of the destination. */
  readonly beneficiary: string;
}

export interface Receipt {
  readonly reference?: string;
}

@Injectable({ providedIn: 'root' })
export class CashRefunds extends ApiBase {
  private readonly steps = inject(Steps);

  /** Without a card, of the first that is overpaid. */
  overpaid(cardId?: unknown): Observable<ServiceReply<Overpaid | null> | null> {
    return this.requestWithoutRow('cashRefund', 'overpaid', { cardId });
  }

  submit(refund: Refund): Plan<Receipt> {
    return this.steps
      .given({ ...refund })
      .request((given) => this.requestWithoutRow<Receipt>('cashRefund', 'submit', given), {
        whereToLook: 'accounts',
      });
  }
}

export const nameOf = ({ name, displayNumber }: Party): string => `${name} ${displayNumber}`;
