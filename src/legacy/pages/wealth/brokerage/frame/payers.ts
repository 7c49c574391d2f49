/** The accounts that can pay for shares, and get what they bring. */
import type { EntryOf, StepReply } from '#bank/calls';
import { availableBalance } from '#base/account-balances';
import { type Decimal, readDecimal } from '#base/money';
import { accountLabel } from '#base/text';
import { type Having, listedOrNone, listedIfTold } from '#base/told';
import { type Account, accountBy, currencyIn, payingAccounts } from '#legacy/runtime/profile/profile';

export interface Payer {
  readonly acctUuid: string;
  readonly acctNumber: string;
  /** What can be spent. */
  readonly balance?: Decimal;
  readonly currency?: string;
}

type Told = Pick<StepReply<'ebrkLanding/ktro_common_noForm', 'getAccountInfo'>, 'settlementAccountList'>;

/** Where the bank doesn't list them, any of the customer's accounts may do: its review of the order has the last word. */
export const payersIn = ({ settlementAccountList }: Told): readonly Payer[] =>
  listedIfTold('acctUuid', settlementAccountList)?.map(payerIn) ??
  listedOrNone('accountId', payingAccounts()).map(ownPayer);

const ownPayer = (account: Having<'accountId', Account>): Payer => ({
  acctUuid: account.accountId,
  acctNumber: accountLabel(account),
  balance: availableBalance(account).amount,
  currency: currencyIn(account),
});

const payerIn = ({
  acctUuid,
  acctNumber = '',
  balInfo: [first] = [],
}: Having<'acctUuid', EntryOf<Told['settlementAccountList']>>): Payer => ({
  acctUuid,
  acctNumber,
  balance: readDecimal(first?.balance),
  // Without a word on it, the money is the account's own.
  currency: first?.currency ?? currencyIn(accountBy(acctUuid)),
});
