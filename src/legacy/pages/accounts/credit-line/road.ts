import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account, WithAccounts } from '#legacy/runtime/profile/profile';

/** Its id and its name. */
export const form = 'orlavine-setup';

export const page = `kettro-${form}`;

type Told = StepReply<'orlavineSetup/ktro_orlavine_confirm', 'confirm'>;

/** As the customer has seen it last. */
export type Order = Omit<Told, 'amount' | 'account'> & {
  readonly amount?: BankAmount;
  readonly account?: Account;
};

export type SetUp = WithAccounts<StepReply<'orlavineSetup/ktro_orlavine_setup', ''>, 'accounts'>;

interface Loan {
  readonly flow: FormFlow<'orlavineSetup'>;
  setUp: SetUp;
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
