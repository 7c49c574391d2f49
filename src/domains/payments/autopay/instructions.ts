/** How autopay instructions stand, and what the customer enters for a new one. */
import type { Day } from '#base/days';
import type { Decimal } from '#base/money';
import { lookUp } from '#base/words';
import { isReference, type Merchant, type SourceAccount } from '../direct-debits/public';
import type { Bank } from '../shared/banks';
import { isAccountNumber } from '../shared/typed';

/**
 * By the bank's status. "REVIEWREQUIRED": the payee has asked for it, and waits for the customer. "PENDING": the payee's
 * bank looks at it.
 */
const standings = { RR: 'REVIEWREQUIRED', PR: 'PENDING', A: 'ACTIVE' } as const;

/** In the order in which they are listed. */
export const listed = [...Object.values(standings), 'INPROGRESS'] as const;

/** What else the bank does with an instruction is in progress, and not for the customer to decide. */
export const standingOf = (status: string | undefined): (typeof listed)[number] =>
  lookUp(standings, status, 'INPROGRESS');

declare module '#core/stores/global-config' {
  interface LumoraRules {
    readonly autopayRules?: {
      /** The pattern of an amount that can be agreed on. */
      readonly detailsPage?: { readonly amountSection?: { readonly regex?: string } };
      /** The banks that stand on top of the others, by their codes. */
      readonly bankListPage?: {
        readonly popularbankDisplay?: boolean;
        readonly popularBankKeyList?: readonly string[];
      };
    };
  }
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
