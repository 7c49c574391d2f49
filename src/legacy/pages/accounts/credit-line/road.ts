import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

/** Its id and its name. */
export const form = 'orlavine-setup';

export const page = `kettro-${form}`;

type Told = StepReply<'orlavineSetup/ktro_orlavine_confirm', 'confirm'>;

/** As the customer has seen it last. */
export type Order = Omit<Told, 'amount'> & { readonly amount?: BankAmount };

interface Loan {
  readonly flow: FormFlow<'orlavineSetup'>;
  setUp: StepReply<'orlavineSetup/ktro_orlavine_setup', ''>;
  installments: NonNullable<
    StepReply<'orlavineSetup/ktro_orlavine_installments', 'installments'>['installments']
  >;
  order: Order;
}

export const road = new Road<Loan>([page], (scope) => ({
  flow: new FormFlow('orlavineSetup', scope),
  setUp: {},
  installments: [],
  order: {},
}));
