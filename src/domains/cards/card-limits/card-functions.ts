import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { ApiBase } from '#business/api/api-base';
import { entriesIn, having, readBy } from '#core/calls/reply';

/** "NotPresent": what is paid while nobody sees the card. It is a part of all that the card pays. */
export const limitNames = ['daily', 'dailyNotPresent', 'monthly', 'monthlyNotPresent', 'withdrawal'] as const;
export type LimitName = (typeof limitNames)[number];

export type Amounts = Readonly<Partial<Record<LimitName, Decimal>>>;

/** What the holder of a debit card settles for it. A card has the monthly limits only while he wants them. */
export interface Functions {
  readonly amounts: Amounts;
  readonly isContactless: boolean;
}

export interface CardFunctions extends Functions {
  readonly cardId: string;
  /** The limits that the card can have. */
  readonly limits: readonly LimitName[];
  /** The most that can be chosen, as far as the bank tells. */
  readonly highest: Amounts;
}

/** A card of which the bank tells nothing: its holder settles all anew. */
export const unsettled = (cardId: string, limits: readonly LimitName[]): CardFunctions => ({
  cardId,
  limits,
  highest: {},
  amounts: {},
  isContactless: false,
});

const wholeOf: Readonly<Partial<Record<LimitName, LimitName>>> = {
  dailyNotPresent: 'daily',
  monthlyNotPresent: 'monthly',
};

/** "part": it is more than that of which it is a part. */
export function faultIn(name: LimitName, amounts: Amounts, highest: Amounts): 'range' | 'part' | undefined {
  const [amount, most] = [amounts[name], highest[name]];
  if (!amount || new Big(amount).lte(0) || !new Big(amount).mod(1).eq(0)) return 'range';
  if (most && new Big(amount).gt(most)) return 'range';
  const whole = wholeOf[name];
  const limit = whole && amounts[whole];
  return limit && new Big(amount).gt(limit) ? 'part' : undefined;
}

export const isSame = (one: Functions, other: Functions): boolean =>
  one.isContactless === other.isContactless &&
  Object.keys({ ...one.amounts, ...other.amounts }).every((key) => {
    const [first, second] = [one.amounts[key as LimitName], other.amounts[key as LimitName]];
    return first && second ? new Big(first).eq(second) : first === second;
  });

@Injectable({ providedIn: 'root' })
export class CardFunctionsApi extends ApiBase {
  /** Of all the customer's debit cards that are in use. Nothing where the bank lists none with its yes. */
  functions() {
    return this.call('cardnotpresent/Overseas_Settings').pipe(
      readBy((cards) => {
        if (!Array.isArray(cards)) return undefined;
        return having('cardId', entriesIn(cards)).map((told): CardFunctions => {
          const highest = amountsIn(told.highest);
          return {
            cardId: told.cardId,
            limits: limitNames.filter((name) => highest[name]),
            highest,
            amounts: amountsIn(told.amounts),
            isContactless: told.isContactless ?? false,
          };
        });
      }),
    );
  }

  update(cardId: string, { amounts, isContactless }: Functions) {
    return this.call('cardnotpresent/updateFunctions', { body: { cardId, amounts, isContactless } });
  }
}

type Told = EntryOf<Reply<'cardnotpresent/Overseas_Settings'>>['amounts'];

/** Only the limits that the card has. */
const amountsIn = (told: Told = {}): Amounts =>
  Object.fromEntries(
    limitNames.flatMap((name) => {
      const amount = readDecimal(told[name]);
      return amount ? [[name, amount]] : [];
    }),
  );
