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
}

/** A card has one at most. */
export const repaymentOf = remember((_card: Account): { agreed?: CardRepayment } => ({}));

export const isPending = ({ from }: CardRepayment): boolean => 'bank' in from;

export const payerOf = ({ from }: CardRepayment): string =>
  `${'bank' in from ? from.bank.name : from.name} ${masked(from)}`;
