import Big from 'big.js';
import { type Account, balanceOf } from '#core/stores/customer-profile';

/** Nothing where a sum would mislead: a balance is missing, or the accounts are in several currencies. */
export function worthOf(accounts: readonly Account[]) {
  const balances = accounts.map(balanceOf);
  const [currency, ...others] = new Set(
    accounts.map(({ balInfo, currency }) => balInfo?.[0]?.balanceCurrency ?? currency),
  );
  if (!currency || others.length > 0 || balances.includes('')) return undefined;
  return { currency, total: balances.reduce((sum, balance) => sum.plus(balance), new Big(0)).toFixed() };
}
