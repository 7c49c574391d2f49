import type { Account } from '#core/stores/customer-profile';

/** The accounts of one relationship. The group goes by the number of its first account. */
export interface InvestmentGroup {
  readonly cloakedAccountNo: string;
  readonly subAccounts: readonly Account[];
}

export function groupSubAccounts(accounts: readonly Account[]): readonly InvestmentGroup[] {
  const groups = new Map<string | undefined, Account[]>();
  for (const account of accounts)
    groups.set(account.cloakedRelNo, [...(groups.get(account.cloakedRelNo) ?? []), account]);
  return [...groups.values()].map((subAccounts) => ({
    cloakedAccountNo: subAccounts[0]?.cloakedAccountNo ?? '',
    subAccounts,
  }));
}
