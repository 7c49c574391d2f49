/** Card limits that are raised for some weeks. */
import type Big from 'big.js';
import { today } from '#base/days';
import type { Account } from './records';

/** A limit that a card has from one day to another, both included. */
export interface LimitRaise {
  readonly limit: Big;
  readonly from: string;
  readonly until: string;
}

const granted = new WeakMap<Account, LimitRaise>();

/** The raise that holds, or is still to come. */
export function limitRaiseOf(card: Account): LimitRaise | undefined {
  const raise = granted.get(card);
  return raise && raise.until >= today() ? raise : undefined;
}

/** From here on the card's `limit` is, whoever reads it, the one of that day. The usual one may have grown beyond. */
export function raiseLimit(card: Account, raise: LimitRaise): void {
  let usual = card.limit;
  granted.set(card, raise);
  Object.defineProperty(card, 'limit', {
    get: () =>
      today() >= raise.from && today() <= raise.until && raise.limit.gt(usual) ? raise.limit : usual,
    set: (limit: Big) => (usual = limit),
    configurable: true,
    enumerable: true,
  });
}
