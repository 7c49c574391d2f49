import { map } from 'rxjs';
import { Injectable } from '@angular/core';
import Big from 'big.js';
import type { EntryOf, Reply } from '#bank/calls';
import { type Decimal, isPositive, readDecimal } from '#base/money';
import { listedOrNone } from '#base/told';
import type { Heard } from '#base/words';
import { ApiBase } from '#business/api/api-base';

export interface DailyLimit {
  readonly kind: Heard<'spending' | 'withdrawal'>;
  /** Nothing where the bank doesn't tell. */
  readonly current?: Decimal;
  readonly maxLimit: Decimal;
}

/** What a debit card can pay in a day, and what cash machines give for it. */
@Injectable({ providedIn: 'root' })
export class DailyLimitApi extends ApiBase {
  /** A card that pays in no shop has one limit only. */
  limitsOf(cardId: string) {
    return this.call('debitCards/dailyLimits', { body: { cardId } }).pipe(
      map((limits) => listedOrNone(limitIn, limits)),
    );
  }

  update(cardId: string, { kind }: DailyLimit, amount: Decimal) {
    return this.call('debitCards/updateDailyLimit', { body: { cardId, kind, amount } });
  }
}

/** Nothing without its highest amount: nobody could choose another. */
function limitIn({ kind, ...told }: EntryOf<Reply<'debitCards/dailyLimits'>>): DailyLimit | readonly [] {
  const maxLimit = readDecimal(told.maxLimit);
  return kind && maxLimit ? { kind, maxLimit, current: readDecimal(told.current) } : [];
}

/** Cash machines give notes only. */
export const isAllowed = (amount: Decimal, { kind, maxLimit }: DailyLimit, multiple: number): boolean =>
  isPositive(amount) &&
  new Big(amount).lte(maxLimit) &&
  new Big(amount).mod(kind === 'withdrawal' ? multiple : 1).eq(0);

export type Direction = -1 | 1;

/** By how much a tap changes the limit, whichever the money: up to 200 of them lead up to the highest. */
export const stepOf = ({ kind, maxLimit }: DailyLimit, multiple: number): number =>
  Math.max(10 ** (new Big(maxLimit).div(2).e - 1), kind === 'withdrawal' ? multiple : 1);

/** The next amount that is a multiple of the step, if the limit can be so. */
export function stepFrom(
  amount: Decimal,
  direction: Direction,
  limit: DailyLimit,
  { multiple, step }: Readonly<Record<'multiple' | 'step', number>>,
): Decimal | undefined {
  const steps = new Big(amount).div(step).round(0, direction === 1 ? Big.roundDown : Big.roundUp);
  const next = steps.plus(direction).times(step).toFixed() as Decimal;
  return isAllowed(next, limit, multiple) ? next : undefined;
}
