import { accountLabel } from '#base/text';
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { AppUtils } from '#core/market/app-utils';
import type { SettlementAccount } from './fund-records';

/** As a list of accounts shows it, with what there is to spend. */
export const accountRow = <Account extends SettlementAccount>(
  account: Account,
  { formatCurrencyHelper }: Pick<AppUtils, 'formatCurrencyHelper'>,
): Account & SelectorRow => ({
  ...account,
  label: accountLabel(account),
  note: formatCurrencyHelper(account.currencyCode, account.availableBalance),
});
