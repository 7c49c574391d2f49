import { mainBalance } from '#base/account-balances';
import { totalsOf } from '#base/money';
import type { Account } from '#core/stores/customer-profile';

/** Nothing where a sum would mislead: a balance is missing, or the accounts are in several currencies. */
export function worthOf(accounts: readonly Account[]) {
  const balances = accounts.map(mainBalance);
  const [total, ...others] = totalsOf(balances);
  const isKnown = total?.currency && others.length === 0 && balances.every(({ amount }) => amount);
  return isKnown ? total : undefined;
}
