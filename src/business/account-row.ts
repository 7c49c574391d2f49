import { mainBalance } from '#base/account-balances';
import { accountKind } from '#base/account-states';
import type { AppUtils } from '#core/market/app-utils';
import type { Account } from '#core/stores/customer-profile';

const icons: Readonly<Record<string, string>> = {
  SAVINGS: 'c-coins',
  TIME_DEPOSIT: 'c-clock',
  INVESTMENT: 'c-trend-up',
  LOAN: 'c-loan',
  CREDIT_LINE: 'c-loan',
  CREDIT_CARD: 'c-card',
};

/** How such rows look. */
export const accountLook = {
  variation: 'divider',
  layoutVariation: 'stacked',
  imageColor: 'tap',
  titleVariation: 'normal',
  titleTagVariation: 'small-neutral',
};

/** An account as a row of a design-system page: what it is, its number, and what stands on it. */
export const accountRow = (account: Account, utils: AppUtils) => ({
  title: account.accountName ?? '',
  titleTag: account.accountNumber,
  value: balanceText(account, utils),
  imageIcon: icons[accountKind(account)] ?? 'c-wallet',
});

export function balanceText(account: Account, utils: AppUtils): string {
  const { amount, currency } = mainBalance(account);
  return utils.formatCurrencyHelper(currency, amount);
}
