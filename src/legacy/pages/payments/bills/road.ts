/** One bill: its flow at the bank, and whose it is. */
import type { StepReply } from '#bank/calls';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';
import type { Payee } from '../shared/payee';

export const page = 'kettro-obp';
export const form = 'obp-form';
export const landing = 'obp-landing-page';

/** The screen of all steps. */
export const screen = 'obp/ktro_common_noForm';

export type SetUp = WithAccounts<StepReply<typeof screen, ''>, 'accounts'>;

interface Bill {
  readonly flow: FormFlow<'obp'>;
  setUp: SetUp;
  payee?: Payee;
}

export const road = new Road<Bill>([page], (scope) => ({
  flow: new FormFlow('obp', scope),
  setUp: {},
}));
