/*
 * Turns an account into the texts of one row in the account list, and registers the template that
 * shows them.
 */
import { mainBalance } from '#base/account-balances';
import { currencyDecimals, showAmount } from '#base/money';
import { spokenAccountNumber } from '#base/text';
import { KT } from '../../record/record';
import { addTemplates } from '../../toolkit/templates';
import render from './account-list.hbs';
import type { Account } from './profile';

/** `{{> account-list accounts}}` lists what `accountView` makes of each. */
addTemplates({ 'account-list': render });

/**
 * A missing number or currency becomes an empty text. The decimals follow the currency of the main
 * balance, not the record's format alone.
 */
export function accountView(account: Account) {
  const { amount, currency = '' } = mainBalance(account);
  const { accountName, accountNumber = '' } = account;
  return {
    name: accountName,
    number: accountNumber,
    spokenNumber: spokenAccountNumber(accountNumber),
    balance: showAmount(amount, KT.getMoneyFormat(), currencyDecimals(currency)),
    currency,
  };
}
