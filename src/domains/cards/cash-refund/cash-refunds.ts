import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { listedIfTold } from '#base/told';
import type { Heard } from '#base/words';
import { isKeptIn, liveAccounts } from '#business/accounts-in-use';
import { ApiBase } from '#business/api/api-base';
import { needed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import {
  accountBy,
  accountsIn,
  categories,
  type CustomerProfile,
  isOwnCardInUse,
  isSameAccount,
  knownBy,
} from '#core/stores/customer-profile';

export const reasons = ['PAID_TWICE', 'WRONG_AMOUNT', 'WRONG_CARD', 'MERCHANT'] as const;
export type Reason = (typeof reasons)[number];

export const kinds = ['Card', 'Account'] as const;
export type Kind = (typeof kinds)[number];

/** A card or an account of the customer's. */
export interface Party {
  readonly kind: Kind;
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

interface Refund {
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
    const asked = typeof cardId === 'string' ? cardId : undefined;
    return this.call('cashRefund/overpaid', { body: { cardId: asked } }).pipe(
      map(({ card, amount: told, destinations, ...more }): Overpaid | undefined => {
        if (!card && told === undefined) return undefined;
        const amount = needed(readDecimal(told));
        if (!isPositive(amount)) return undefined;
        const owner = needed(card?.accountId ?? asked);
        const currency = more.currency ?? knownBy(profile, owner).currency;
        const places = listedIfTold('accountId', destinations) ?? ownPlaces(profile, currency, owner);
        return {
          card: partyIn({ kind: 'Card', accountId: owner }, profile),
          currency,
          amount,
          destinations: places.map((one) => partyIn(one, profile)),
        };
      }),
    );
  }

  submit(refund: Refund): Plan<Receipt> {
    return this.steps
      .given({ ...refund })
      .request((body) => this.call('cashRefund/submit', { body }), { whereToLook: 'accounts' });
  }
}

/** Where the bank doesn't say that it is a card, the profile does. */
function partyIn(
  { kind, accountId }: { readonly kind?: Heard<Kind>; readonly accountId: string },
  profile: CustomerProfile | undefined,
): Party {
  const { accountName: name, accountNumber: displayNumber } = knownBy(profile, accountId);
  const known = accountBy(profile, accountId);
  const isCard = accountsIn(profile, categories.cards).some((card) => card === known);
  return { kind: kind === 'Card' || isCard ? 'Card' : 'Account', accountId, name, displayNumber };
}

/** Where the bank doesn't say where the money can go: what he has in use in its currency. The bank has the last word. */
const ownPlaces = (
  profile: CustomerProfile | undefined,
  currency: string,
  owner: string,
): readonly Pick<Party, 'accountId'>[] =>
  [...liveAccounts(profile, categories.cards).filter(isOwnCardInUse), ...liveAccounts(profile)]
    .filter(isKeptIn(currency))
    .map(({ cloakedAccountNo: accountId }) => ({ accountId }))
    .filter(({ accountId }) => !isSameAccount(profile, accountId, owner));

export const nameOf = ({ name, displayNumber }: Party): string => `${name} ${displayNumber}`;
