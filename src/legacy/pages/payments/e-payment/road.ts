/** One e-payment: its flow at the bank, and what can be paid from where. */
import type { FlowReply } from '#base/flow';
import type { Decimal } from '#base/money';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-epntManualInput';
export const form = 'epay-form';

/** Visitors have to know the numbers. */
export interface SetUp extends FlowReply {
  readonly cardList?: readonly Account[];
  readonly accounts?: readonly Account[];
}

interface EPayment {
  readonly flow: FormFlow<'epayManualInput'>;
  setUp: SetUp;
  /** What the bill or the bank says is due. The customer may have typed another amount. */
  proposed?: Decimal;
}

export const road = new Road<EPayment>([page], (scope) => ({
  flow: new FormFlow('epayManualInput', scope),
  setUp: { status: 'success', errorCode: '' },
}));
