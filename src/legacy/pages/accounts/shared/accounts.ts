import { accountKind } from '#base/account-states';
import { KT } from '#legacy/record/record';
import {
  type Account,
  accountsIn,
  currencyIn,
  customerProfile,
  isPayingAccount,
  payingAccounts,
} from '#legacy/runtime/profile/profile';

/** In the market's own money, unless the bank names another. */
const isIn = (currency: string, account: Account): boolean =>
  (currencyIn(account) || KT.getMoneyFormat().currency) === currency;

/** Holds money of the market's that can be paid in and out at any time. */
export const isCashAccount = (account: Account): boolean =>
  isPayingAccount(account) && isIn(KT.getMoneyFormat().currency, account);

/** The customer's own in a currency, else in the market's, for a flow that doesn't list them. */
export const cashAccounts = (currency?: string): readonly Account[] =>
  payingAccounts().filter((account) => isIn(currency || KT.getMoneyFormat().currency, account));

export const isInvestment = (account: Account): boolean => accountKind(account) === 'INVESTMENT';

export const investmentAccounts = (): readonly Account[] =>
  accountsIn(customerProfile()).filter(isInvestment);
