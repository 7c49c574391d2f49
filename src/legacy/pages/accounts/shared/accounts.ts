import type { BankAmount } from '#base/money';
import { KT } from '#legacy/record/record';
import { showMoney } from '#legacy/runtime/fields/amounts';
import type { Account } from '#legacy/runtime/profile/profile';

/** Holds the market's own money, which can be paid into it and out of it at any time. */
export const isCashAccount = ({ productType = '', balInfo = [] }: Account): boolean =>
  ['CHECKING', 'SAVINGS'].includes(productType) &&
  balInfo[0]?.balanceCurrency === KT.getMoneyFormat().currency;

/** What a list of accounts begins with: the one that the customer has come from, or the only one. */
export const firstChoice = (accounts: readonly Account[], from?: Account): string | undefined =>
  accounts.length === 1 ? accounts[0]?.accountId : from?.accountId;

export const accountLabel = ({ accountName = '', accountNumber = '' }: Account = {}): string =>
  `${accountName} ${accountNumber}`;

/** In the market's own money. */
export const amountLabel = (amount: BankAmount): string => showMoney(amount, KT.getMoneyFormat().currency);
