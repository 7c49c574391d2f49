import { isCreditLine } from '#base/account-states';
import { accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

/** What a customer has here. The container's own `customerType` says on which dashboard he arrives. */
export type CustomerType =
  /** Cards and accounts. */
  | 'USER_QJV'
  /** Accounts alone. */
  | 'USER_RETAIL'
  /** Cards alone. */
  | 'USER_CREDIT'
  | 'USER_NONE';

/** Deposits, investments and two categories that no other page tells apart. */
const retail = ['1', '2', '5', '6'];

export function getCustomerType(profile: CustomerProfile | undefined): CustomerType {
  if (!profile) return 'USER_NONE';
  if (profile.isCardOnlyAcc) return 'USER_CREDIT';
  const { accountClusters = [] } = profile;
  const held = new Set(accountClusters.map(({ catagoryCode }) => catagoryCode));
  const hasCards = held.has(categories.cards);
  // A credit line counts as a card.
  const hasLoan = accountsIn(profile, categories.loans).some((one) => !isCreditLine(one));
  if (hasLoan || retail.some((category) => held.has(category))) return hasCards ? 'USER_QJV' : 'USER_RETAIL';
  return hasCards ? 'USER_CREDIT' : 'USER_NONE';
}
