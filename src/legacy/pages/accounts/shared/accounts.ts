import { KT } from '#legacy/record/record';
import { type Account, isPayingAccount } from '#legacy/runtime/profile/profile';

/** Holds the market's own money, which can be paid into it and out of it at any time. */
export const isCashAccount = (account: Account): boolean =>
  isPayingAccount(account) && account.balInfo?.[0]?.balanceCurrency === KT.getMoneyFormat().currency;
