/** The accounts that can pay for shares, and get what they bring. */
import type { StepReply } from '#bank/calls';
import type { BankAmount } from '#base/money';

export interface Payer {
  readonly acctUuid: string;
  readonly acctNumber: string;
  /** What can be spent. */
  readonly balance?: BankAmount;
  readonly currency?: string;
}

type Told = StepReply<'ebrkLanding/ktro_common_noForm', 'getAccountInfo'>['settlementAccountList'];

export const payersIn = (accounts: Told = []): readonly Payer[] =>
  accounts.flatMap(({ acctUuid, acctNumber = '', balInfo: [balance] = [] }) =>
    acctUuid ? [{ acctUuid, acctNumber, ...balance }] : [],
  );
