import { currencyDecimals, showAmount } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import render from './account-list.hbs';
import { type Account, isDebt, mainBalance } from './profile';

/** `{{> account-list accounts}}` lists what `accountView` makes of each. */
addTemplates({ 'account-list': render });

export function accountView(account: Account) {
  const { accountName, accountNumber = '', balInfo = [] } = account;
  // What can still be borrowed is not what he owes.
  const { balanceValue, balanceCurrency = '' } =
    mainBalance(account) ?? (isDebt(account) ? {} : (balInfo[0] ?? {}));
  return {
    name: accountName,
    number: accountNumber,
    spokenNumber: spokenAccountNumber(accountNumber),
    balance: showAmount(balanceValue, KT.getMoneyFormat(), currencyDecimals(balanceCurrency)),
    currency: balanceCurrency,
  };
}
