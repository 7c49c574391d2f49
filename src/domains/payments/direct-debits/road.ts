import type { CanActivateFn } from '@angular/router';
import { Road } from '#core/session/road';
import { Submission } from '#core/step-up/submission';
import {
  type AccountMarks,
  type Entries,
  type Instruction,
  type InstructionDetails,
  type Merchant,
  noEntries,
  payingMarks,
} from './instructions';

/** What the customer does at each address. */
export const steps = {
  dashboard: 'fps-edda/edda-dashbrd-100',
  bankDetails: 'fps-edda/edda-banksetup-200',
  chooseMerchant: 'fps-edda/edda-merchantlist-310',
  merchantReference: 'fps-edda/edda-fps-setup-300',
  review: 'fps-edda/edda-recapedit-600',
  outcome: 'fps-edda/edda-confirmation-700',
  editFailed: 'fps-edda/edda-view-detail-error-110',
  detail: 'fps-edda/edda-viewdetail-110',
  suspended: 'fps-edda/edda-suspend-detail-110',
  message: 'fps-edda/edda-reviewconfirm-710',
} as const;

/** What has become of a direct debit that was there before. */
export type MessageKind = 'confirm' | 'reject' | 'cancel' | 'reactivate' | 'siedit';

interface Eddas {
  readonly entries: Entries;
  /** Without one, the payee has an account at some bank. */
  merchant?: Merchant;
  /** Pays. Until the customer chooses, the first of his accounts. */
  source: AccountMarks;
  /** The one that he has opened. */
  opened?: Instruction;
  /** As it was before he began to change it. */
  edited?: InstructionDetails;
  readonly request: Submission;
  message?: { readonly kind: MessageKind; readonly payee: string; readonly account: string };
}

/** From the list of direct debits to what becomes of one. */
export const eddaRoad = new Road(
  (scope): Eddas => ({ entries: noEntries(), source: {}, request: new Submission(scope) }),
  steps.dashboard,
);

/** Nothing of the last one is left once the customer is back at the list. */
export const cleandata: CanActivateFn = () => {
  eddaRoad.end();
  return true;
};

/** Takes the details as the entries that the customer changes. */
export function beginEdit(details: InstructionDetails): void {
  const { state } = eddaRoad;
  state.request.renew();
  state.edited = details;
  state.source = payingMarks(details);
  Object.assign(state.entries, {
    payeeMarchantName: details.beneficiaryName,
    bankName: details.beneficiaryBankName ?? '',
    accountNumber: details.externalBeneficiaryAccountNo ?? '',
    refNumber: details.ddaReferenceNo,
    maxDebitAmount: details.standingInstructionAmount,
    frequency: details.standingInstructionFrequencyCode,
    endOn: details.standingInstructionExpiryDate,
  } satisfies Partial<Entries>);
}
