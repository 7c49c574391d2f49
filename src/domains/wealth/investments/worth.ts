import { readDecimal, totalsOf } from '#base/money';
import { type Account, balanceOf, currencyOf } from '#core/stores/customer-profile';

/** Nothing where a sum would mislead: a balance is missing, or the accounts are in several currencies. */
export function worthOf(accounts: readonly Account[]) {
  const balances = accounts.map((account) => ({
    amount: readDecimal(balanceOf(account)),
    currency: currencyOf(account),
  }));
  const [total, ...others] = totalsOf(balances);
  const isKnown = total?.currency && others.length === 0 && balances.every(({ amount }) => amount);
  return isKnown ? total : undefined;
}
