import { currencyDecimals, showAmount } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import render from './account-list.hbs';
import type { Account } from './profile';

/** `{{> account-list accounts}}` lists what `accountView` makes of each. */
addTemplates({ 'account-list': render });

export function accountView({ accountName, accountNumber = '', balInfo = [] }: Account) {
  const [{ balanceValue, balanceCurrency = '' } = {}] = balInfo;
  return {
    name: accountName,
    number: accountNumber,
    spokenNumber: spokenAccountNumber(accountNumber),
    balance: showAmount(balanceValue, KT.getMoneyFormat(), currencyDecimals(balanceCurrency)),
    currency: balanceCurrency,
  };
}
