import { KT } from '#legacy/record/record';
import {
  type Account,
  accountsIn,
  customerProfile,
  isPayingAccount,
  payingAccounts,
} from '#legacy/runtime/profile/profile';

/** Holds money that can be paid in and out at any time: the market's own, unless the bank names another. */
export function isCashAccount(account: Account): boolean {
  const { currency } = KT.getMoneyFormat();
  const { balanceCurrency = currency } = account.balInfo?.[0] ?? {};
  return isPayingAccount(account) && balanceCurrency === currency;
}

/** The customer's own, for a flow that doesn't list them. */
export const cashAccounts = (): readonly Account[] => payingAccounts().filter(isCashAccount);

export const isInvestment = ({ productType }: Account): boolean => productType === 'INVESTMENT';

/** The same of those that hold investments. */
export const investmentAccounts = (): readonly Account[] =>
  accountsIn(customerProfile()).filter(isInvestment);
