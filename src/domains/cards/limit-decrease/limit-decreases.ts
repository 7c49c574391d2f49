/*
 * Reads from the bank the cards whose limit can be lowered, builds the order that lowers one, and
 * judges which new limits are possible. canBecome has to be asked before lower, which passes on
 * the limit it is given. With a least limit of 2000 and a present one of 10000, it accepts 2000
 * and 9999 but neither 1999 nor 10000. A bound that the bank leaves out is not checked.
 */
import { map } from 'rxjs';
import { inject, Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import type { Having } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import { listed } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { type CustomerProfile, knownBy } from '#core/stores/customer-profile';

/** A card whose limit can be lowered. */
export interface LowerableCard {
  readonly cardId: string;
  readonly cardName: string;
  /** Masked. */
  readonly displayCardNumber: string;
  readonly currencyCode: string;
  /** At present, as far as the bank says it. */
  readonly creditLimit?: Decimal;
  /** It covers what the customer owes. Nothing: the bank says so only once it is asked. */
  readonly leastLimit?: Decimal;
}

/** What the bank has made of the limit. */
export type Lowered = Partial<Pick<LowerableCard, 'creditLimit'>>;

@Injectable({ providedIn: 'root' })
export class LimitDecreases extends ApiBase {
  private readonly steps = inject(Steps);

  lowerableCards() {
    // Read when the method is called, not when the bank answers, so all cards of one reply are
    // completed from the same profile.
    const profile = this.appStore.getCustomerProfile();
    return this.call('managecreditlimit/lowerableCards').pipe(
      map((cards) => listed('cardId', cards).map((card) => cardIn(card, profile))),
    );
  }

  /**
   * Gives back a plan that the caller still has to send. Of the reply only the limit is kept, and
   * it may be missing, so whoever shows it needs the typed one to fall back on.
   */
  lower({ cardId }: LowerableCard, creditLimit: Decimal): Plan<Lowered> {
    return this.steps
      .given({ cardId, creditLimit })
      .request(
        (body) =>
          this.call('managecreditlimit/decrease', { body }).pipe(
            map((told): Lowered => ({ creditLimit: readDecimal(told.creditLimit) })),
          ),
        { whereToLook: 'accounts' },
      );
  }
}

type Told = Having<'cardId', EntryOf<Reply<'managecreditlimit/lowerableCards'>>>;

function cardIn(
  { cardId, currencyCode, ...told }: Told,
  profile: CustomerProfile | undefined,
): LowerableCard {
  // The bank's entry has no name or number that is used here: both come from the profile, found by
  // cardId. The profile's currency counts only where the bank gives none.
  const { accountName, accountNumber, currency } = knownBy(profile, cardId);
  return {
    cardId,
    cardName: accountName,
    displayCardNumber: accountNumber,
    currencyCode: currencyCode ?? currency,
    creditLimit: readDecimal(told.creditLimit),
    leastLimit: readDecimal(told.leastLimit),
  };
}

/** Limits are whole amounts. */
export const canBecome = (limit: Decimal, { leastLimit, creditLimit }: LowerableCard): boolean =>
  isPositive(limit) &&
  !(leastLimit && new Big(limit).lt(leastLimit)) &&
  !(creditLimit && new Big(limit).gte(creditLimit)) &&
  new Big(limit).mod(1).eq(0);
