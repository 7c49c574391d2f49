import type { EntryOf, StepReply } from '#bank/calls';
import type { Day } from '#base/days';
import { type BankAmount, type Decimal, readDecimal } from '#base/money';
import { numberIn } from '#base/told';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { type Account, accountIn, type WithAccounts } from '#legacy/runtime/profile/profile';

/** Its id and its name. */
export const form = 'orlavine-setup';

export const page = `kettro-${form}`;

type Told = StepReply<'orlavineSetup/ktro_orlavine_confirm', 'confirm'>;

/** By which the customer pays back. */
export interface Installments {
  readonly key: string;
  /** How many, and how much each of them is. */
  readonly payments?: number;
  readonly amount?: Decimal;
}

/** As the customer has seen it last. */
export interface Order {
  readonly amount?: BankAmount;
  /** Gets the money. */
  readonly account?: Account;
  readonly maturityDate?: Day;
  readonly installments?: Installments;
  /** Percent a year. */
  readonly interestRate?: BankAmount;
  /** Gets the agreement. */
  readonly emailId?: string;
}

type ToldInstallments = EntryOf<
  StepReply<'orlavineSetup/ktro_orlavine_installments', 'installments'>['installments']
>;

export const installmentsIn = ({ key = '', payments, amount }: ToldInstallments): Installments => ({
  key,
  payments: numberIn(payments),
  amount: readDecimal(amount),
});

/** What the bank doesn't repeat is as it was before. */
export const orderIn = ({ account, installments, ...told }: Told, before: Order): Order => ({
  ...before,
  ...told,
  account: account ? accountIn(account) : before.account,
  installments: installments ? installmentsIn(installments) : before.installments,
});

export type SetUp = WithAccounts<StepReply<'orlavineSetup/ktro_orlavine_setup', ''>, 'accounts'>;

interface Loan {
  readonly flow: FormFlow<'orlavineSetup'>;
  setUp: SetUp;
  installments: readonly Installments[];
  order: Order;
}

export const road = new Road<Loan>([page], (scope) => ({
  flow: new FormFlow('orlavineSetup', scope),
  setUp: {},
  installments: [],
  order: {},
}));
