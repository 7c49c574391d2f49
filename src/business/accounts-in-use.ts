/** The customer's own accounts, for lists that the bank leaves out. It has the last word on each. */
import { currencyOf } from '#base/account-balances';
import { isTimeDeposit } from '#base/account-states';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  isInUse,
} from '#core/stores/customer-profile';

/** Those of one category that he has in use, as far as his profile tells. The money in a time deposit is tied up. */
export const liveAccounts = (
  profile: CustomerProfile | undefined,
  category: string = categories.deposits,
): readonly Account[] => accountsIn(profile, category).filter((one) => isInUse(one) && !isTimeDeposit(one));

/** Of an account whose currency the profile doesn't say, the bank decides. */
export const isKeptIn =
  (...currencies: readonly string[]) =>
  (account: Account): boolean =>
    [undefined, ...currencies].includes(currencyOf(account));

/** Those in these currencies from which money can come, or to which it can go. Nothing where nobody knows them. */
export const accountsInUse = (
  profile: CustomerProfile | undefined,
  ...currencies: readonly string[]
): readonly Account[] | undefined => profile && liveAccounts(profile).filter(isKeptIn(...currencies));
