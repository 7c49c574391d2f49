/** One payment slip: its flow at the bank. */
import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { FormFlow, type Secrets } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';

export const page = 'kettro-payslipgeneration';
export const form = 'payslip-form';

/** The screen of all steps. */
export const screen = 'paySlipGeneration/ktro_common_noForm';

export type SetUp = WithAccounts<StepReply<typeof screen, ''>, 'cardList'>;
export type Slip = Omit<StepReply<typeof screen, 'generate'>, 'amount'> & { readonly amount?: BankAmount };
/** Which card it is for. Visitors show that they hold it. */
export interface Held {
  readonly fields: Readonly<Record<string, string>>;
  readonly secrets?: Secrets;
}

export const road = new Road([page], (scope) => ({ flow: new FormFlow('paySlipGeneration', scope) }));
