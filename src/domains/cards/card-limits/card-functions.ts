import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { isSet, listedIfTold } from '#base/told';
import { ApiBase } from '#business/api/api-base';

/** "NotPresent": what is paid while nobody sees the card. It is a part of all that the card pays. */
export const limitNames = ['daily', 'dailyNotPresent', 'monthly', 'monthlyNotPresent', 'withdrawal'] as const;
export type LimitName = (typeof limitNames)[number];

type Amounts = Readonly<Partial<Record<LimitName, Decimal>>>;

/** What the holder of a debit card settles for it, as far as anybody has told. */
export interface Functions {
  readonly amounts: Amounts;
  /** A card has them only while he wants them. */
  readonly hasMonthlyLimits?: boolean;
  readonly isContactless?: boolean;
}

interface Change extends Pick<Functions, 'amounts' | 'isContactless'> {
  /** Limits that the card is to have no more. */
  readonly removed: readonly LimitName[];
}

export interface CardFunctions extends Functions {
  readonly cardId: string;
  /** The limits that the card can have. */
  readonly limits: readonly LimitName[];
  /** The most that can be chosen, as far as the bank tells. */
  readonly highest: Amounts;
}

/** A card of which the bank tells nothing. */
export const untold = (cardId: string, limits: readonly LimitName[]): CardFunctions => ({
  cardId,
  limits,
  highest: {},
  amounts: {},
});

export const isMonthly = (name: LimitName) => name.startsWith('monthly');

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

/** Only what he has changed: of the rest, the bank may know more than it tells. Nothing where all is the same. */
export function changeOf(settled: Functions, wanted: Functions): Change | undefined {
  const amounts = limitNames.flatMap((name) => {
    const [before, amount] = [settled.amounts[name], wanted.amounts[name]];
    return amount && !(before && new Big(amount).eq(before)) ? [[name, amount] as const] : [];
  });
  const isRemoved = wanted.hasMonthlyLimits === false && settled.hasMonthlyLimits !== false;
  const isSwitched = wanted.isContactless !== settled.isContactless;
  if (amounts.length === 0 && !isRemoved && !isSwitched) return undefined;
  return {
    amounts: Object.fromEntries(amounts),
    removed: isRemoved ? limitNames.filter(isMonthly) : [],
    ...(isSwitched && { isContactless: wanted.isContactless }),
  };
}

@Injectable({ providedIn: 'root' })
export class CardFunctionsApi extends ApiBase {
  /** Of all the customer's debit cards that are in use. Nothing where the bank lists none with its yes. */
  functions() {
    return this.call('cardnotpresent/Overseas_Settings').pipe(
      map((cards) =>
        listedIfTold('cardId', cards)?.map((told): CardFunctions => {
          const [highest, amounts] = [amountsIn(told.highest), amountsIn(told.amounts)];
          return {
            cardId: told.cardId,
            limits: limitNames.filter((name) => highest[name]),
            highest,
            amounts,
            hasMonthlyLimits: told.amounts && 'monthly' in amounts,
            isContactless: isSet(told.isContactless),
          };
        }),
      ),
    );
  }

  update(cardId: string, change: Change) {
    return this.call('cardnotpresent/updateFunctions', { body: { cardId, ...change } });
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
