import type { Decimal } from '#base/money';
import { accountLabel } from '#base/text';
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { AppUtils } from '#core/market/app-utils';
import type { FundAccount } from './fund-records';

/** From which an investor can pay. */
export interface Payer extends FundAccount {
  readonly currencyCode: string;
  readonly availableBalance?: Decimal;
}

/** As a list of accounts shows it, with what there is to spend. */
export const accountRow = <Account extends Payer>(
  account: Account,
  { formatCurrencyHelper }: Pick<AppUtils, 'formatCurrencyHelper'>,
): Account & SelectorRow => ({
  ...account,
  label: accountLabel(account),
  note: formatCurrencyHelper(account.currencyCode, account.availableBalance),
});
