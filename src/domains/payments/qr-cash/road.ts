import type { Decimal } from '#base/money';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import type { PayingAccount } from '../shared/paying-accounts';
import type { Machine } from './machine';

/** What the customer does at each address. */
export const steps = { amount: 'qrcash/amountent-200', result: 'qrcash/confirm-700' } as const;

/** What is taken from which account. */
export interface Wish {
  readonly sourceAccountId: string;
  readonly transactionAmount: Decimal;
}

/** The bank would let him have it. */
export interface Preprocessed extends Wish {
  readonly controlFlowId: string;
}

export interface Receipt {
  readonly transactionReferenceId?: string;
  /** With its masked number. */
  readonly sourceAccountName?: string;
  readonly atmName?: string;
  readonly acquirerTerminalId?: string;
}

interface Cash {
  /** The machine before him, with its code as it was read. */
  scanned?: { readonly content: string; readonly qrSnPResponse: Machine };
  selectedAccount?: PayingAccount;
  selectedAmount?: Decimal;
  /** What he had chosen when he last confirmed it. */
  sent?: { readonly account?: PayingAccount; readonly amount: Decimal };
  /** For the amount and account that were asked for last. */
  preprocessed?: Preprocessed;
  readonly withdrawal: Submission<Receipt>;
}

/** From the amount to the notes in the customer's hand. */
export const cashRoad = new Road((scope): Cash => ({ withdrawal: new Submission(scope) }), steps.amount);

/** Who comes back after a withdrawal begins anew. */
export function openCash(): Cash {
  if (cashRoad.state.withdrawal.isSpent) cashRoad.end();
  return cashRoad.state;
}

/** Before a machine whose code was scanned already. */
export function openCashAt(content: string, qrSnPResponse: Machine): void {
  cashRoad.end();
  cashRoad.state.scanned = { content, qrSnPResponse };
}
