import { inject, Injectable } from '@angular/core';
import type { Reply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';
import { needed, readBy } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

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
  overpaid(cardId?: unknown) {
    const profile = this.appStore.getCustomerProfile();
    const body = { cardId: typeof cardId === 'string' ? cardId : undefined };
    return this.call('cashRefund/overpaid', { body }).pipe(
      readBy(({ card, amount: told, destinations, ...more }): Overpaid | undefined => {
        const owner = card && partyIn(card, profile);
        if (!owner || !('accountId' in owner)) return undefined;
        const amount = needed(readDecimal(told));
        if (!isPositive(amount)) return undefined;
        const currency = more.currency ?? knownBy(profile, owner.accountId).currency;
        const others = (destinations ?? []).flatMap((one) => partyIn(one, profile));
        return { card: owner, currency, amount, destinations: others };
      }),
    );
  }

  submit(refund: Refund): Plan<Receipt> {
    return this.steps
      .given({ ...refund })
      .request((body) => this.call('cashRefund/submit', { body }), { whereToLook: 'accounts' });
  }
}

function partyIn(
  { kind, accountId }: NonNullable<Reply<'cashRefund/overpaid'>['card']>,
  profile: CustomerProfile | undefined,
): Party | readonly [] {
  if (!kind || !accountId) return [];
  const { accountName: name, accountNumber: displayNumber } = knownBy(profile, accountId);
  return { kind, accountId, name, displayNumber };
}

export const nameOf = ({ name, displayNumber }: Party): string => `${name} ${displayNumber}`;
