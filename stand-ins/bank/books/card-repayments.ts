/** What the bank collects by itself of what customers owe on their cards, and from where. */
import type Big from 'big.js';
import { masked } from '../profile';
import { remember } from '../sessions';
import type { Bank } from './banks';
import type { Account } from './records';

export interface CardRepayment {
  readonly id: string;
  /** Pays: here, or at another bank, which has to agree first. */
  readonly from: Account | { readonly bank: Bank; readonly number: string };
  /** Of each statement: all of it, the least that is due, or so many percent. */
  readonly part: 'all' | 'least' | number;
  /** The most that is collected for a statement. */
  readonly limit: Big;
  /** In milliseconds. */
  readonly askedAt: number;
}

/** So long does the other bank take. */
const otherBanksTime = 60_000;

/** A card has one at most. */
export const repaymentOf = remember((_card: Account): { agreed?: CardRepayment } => ({}));

export const isPending = ({ from, askedAt }: CardRepayment): boolean =>
  'bank' in from && Date.now() < askedAt + otherBanksTime;

export const payerOf = ({ from }: CardRepayment): string =>
  `${'bank' in from ? from.bank.name : from.name} ${masked(from)}`;
