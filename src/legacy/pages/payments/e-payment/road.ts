/** One e-payment: its flow at the bank, and what can be paid from where. */
import type { StepReply } from '#bank/calls';
import type { Decimal } from '#base/money';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';

export const page = 'kettro-epntManualInput';
export const form = 'epay-form';

/** The screen of all steps. */
export const screen = 'epayManualInput/ktro_common_noForm';

type SetUp = WithAccounts<StepReply<typeof screen, ''>, 'cardList' | 'accounts'>;

interface EPayment {
  readonly flow: FormFlow<'epayManualInput'>;
  setUp: SetUp;
  /** What the bill or the bank says is due. The customer may have typed another amount. */
  proposed?: Decimal;
}

export const road = new Road<EPayment>([page], (scope) => ({
  flow: new FormFlow('epayManualInput', scope),
  setUp: {},
}));
