import { currencyDecimals, formatAmount, moneyFormat } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import render from './account-list.hbs';
import type { Account } from './profile';

/** `{{> account-list accounts}}` lists what `accountView` makes of each. */
addTemplates({ 'account-list': render });

export function accountView({ accountName, accountNumber = '', balInfo = [] }: Account) {
  const [{ balanceValue = '', balanceCurrency = '' } = {}] = balInfo;
  const format = moneyFormat(KT.getBusinessID()?.slice(0, 2) ?? '');
  return {
    name: accountName,
    number: accountNumber,
    spokenNumber: spokenAccountNumber(accountNumber),
    balance: balanceValue && formatAmount(balanceValue, currencyDecimals(balanceCurrency), format),
    currency: balanceCurrency,
  };
}
