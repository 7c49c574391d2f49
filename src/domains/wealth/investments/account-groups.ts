import { foremost } from '#base/told';
import type { Account } from '#core/stores/customer-profile';

/** The accounts of one relationship. The group goes by the number of its first account. */
export interface AccountGroup {
  readonly cloakedAccountNo: string;
  readonly cloakedRelNo: string;
  readonly subAccounts: readonly Account[];
}

/** What the customer has of one type of product, by relationship. */
export function groupSubAccounts(
  accounts: readonly Account[],
  productType: string | undefined,
): readonly AccountGroup[] {
  const groups = new Map<string, Account[]>();
  for (const account of accounts) {
    if (account.productType !== productType) continue;
    const relationship = account.cloakedRelNo ?? '';
    groups.set(relationship, [...(groups.get(relationship) ?? []), account]);
  }
  return [...groups].map(([cloakedRelNo, subAccounts]) => ({
    cloakedAccountNo: foremost(subAccounts)?.cloakedAccountNo ?? '',
    cloakedRelNo,
    subAccounts,
  }));
}
