import type { Decimal } from '#base/money';
import { accountLabel } from '#base/text';
import type { SelectorRow } from '#core/controls/list-search-selector';
import type { AppUtils } from '#core/market/app-utils';
import {
  accountBy,
  accountsIn,
  availableIn,
  categories,
  type CustomerProfile,
} from '#core/stores/customer-profile';
import type { FundAccount } from './fund-records';

/** From which an investor can pay. */
export interface Payer extends FundAccount {
  readonly currencyCode: string;
  readonly availableBalance?: Decimal;
}

/** What the profile says that there is to spend. Of an investment account, it has what all that it holds is worth. */
export function cashOf(profile: CustomerProfile | undefined, accountId: string | undefined) {
  const known = accountBy(profile, accountId);
  return known && !accountsIn(profile, categories.investments).includes(known)
    ? availableIn(known)
    : undefined;
}

/** As a list of accounts shows it, with what there is to spend where that is known. */
export const accountRow = <Account extends Payer>(
  account: Account,
  { formatCurrencyHelper }: Pick<AppUtils, 'formatCurrencyHelper'>,
): Account & SelectorRow => ({
  ...account,
  label: accountLabel(account),
  note: account.availableBalance && formatCurrencyHelper(account.currencyCode, account.availableBalance),
});
