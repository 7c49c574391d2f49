/** The accounts that can pay for shares, and get what they bring. */
import type { StepReply } from '#bank/calls';
import { type Decimal, readDecimal } from '#base/money';
import { having } from '#base/told';
import { accountBy, currencyIn } from '#legacy/runtime/profile/profile';

export interface Payer {
  readonly acctUuid: string;
  readonly acctNumber: string;
  /** What can be spent. */
  readonly balance?: Decimal;
  readonly currency?: string;
}

type Told = Pick<StepReply<'ebrkLanding/ktro_common_noForm', 'getAccountInfo'>, 'settlementAccountList'>;

export const payersIn = ({ settlementAccountList }: Told): readonly Payer[] =>
  having('acctUuid', settlementAccountList).map(({ acctUuid, acctNumber = '', balInfo: [first] = [] }) => ({
    acctUuid,
    acctNumber,
    balance: readDecimal(first?.balance),
    // Without a word on it, the money is the account's own.
    currency: first?.currency ?? currencyIn(accountBy(acctUuid) ?? {}),
  }));
