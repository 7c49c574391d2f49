import { accountBy, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

/** What the profile says of the accounts that the customer holds alone, or with the same people. */
export function relationshipBy(profile: CustomerProfile | undefined, relationshipId: string) {
  const accounts = accountsIn(profile).filter(({ cloakedRelNo }) => cloakedRelNo === relationshipId);
  const investments = accountsIn(profile, categories.investments).filter((one) => accounts.includes(one));
  const named = investments.length > 0 ? investments : accounts;
  return {
    isKnown: accounts.length > 0,
    isJoint: accounts.some(({ relationshipType }) => relationshipType === 'JOT'),
    isAcrossBorder: accounts.some(({ relationshipLevelRPG }) => relationshipLevelRPG?.[4] === '3'),
    /** Those that hold investments, if there are any. */
    accountNames: [...new Set(named.flatMap(({ accountName }) => accountName || []))].join(', '),
  };
}

/** Accounts of the same people stand on top. All others stay in their order. */
export function ownFirst<Account extends { readonly accountId: string }>(
  accounts: readonly Account[],
  profile: CustomerProfile | undefined,
  relationshipId: string | undefined,
): readonly Account[] {
  if (!relationshipId) return accounts;
  const rank = ({ accountId }: Account) =>
    Number(accountBy(profile, accountId)?.cloakedRelNo !== relationshipId);
  return accounts.toSorted((one, other) => rank(one) - rank(other));
}
