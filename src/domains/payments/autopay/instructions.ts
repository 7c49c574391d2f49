/** How autopay instructions stand, and what the customer enters for a new one. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { isReference, type Merchant, type SourceAccount } from '../direct-debits/public';
import { isAccountNumber } from '../shared/typed';

/** By the bank's status. "PENDING": the payee has asked for it. "PROCESSING": the payee's bank still looks at it. */
const categories = { RR: 'PENDING', A: 'ACTIVE', PR: 'PROCESSING' } as const;
export type SiCategory = (typeof categories)[keyof typeof categories];

/** In the order in which they are listed. */
export const listed = Object.values(categories);

export const categoryOf = (status: string): SiCategory | undefined =>
  Object.entries(categories).find(([code]) => code === status)?.[1];

export interface Bank {
  readonly bankIdentifierCode: string;
  readonly bankName: string;
}

/** A company, or somebody with an account at some bank, and what the customer lets him collect. */
export interface Draft {
  readonly merchant?: Merchant;
  readonly name: string;
  readonly bank?: Bank;
  readonly number: string;
  readonly reference: string;
  readonly source?: SourceAccount;
  readonly typed: string;
  /** What is typed, while it can be an amount. */
  readonly amount?: Decimal;
  readonly isUntilCancelled: boolean;
  readonly lastDay?: Day;
}

export const emptyDraft: Draft = { name: '', number: '', reference: '', typed: '', isUntilCancelled: true };

export const isReferenceGood = (reference: string): boolean =>
  isReference(reference.trim(), { checksInput: true });

export const isComplete = (draft: Draft): boolean =>
  (draft.merchant !== undefined ||
    (draft.name.trim() !== '' && draft.bank !== undefined && isAccountNumber(draft.number))) &&
  isReferenceGood(draft.reference) &&
  draft.source !== undefined &&
  draft.amount !== undefined &&
  (draft.isUntilCancelled || draft.lastDay !== undefined);
