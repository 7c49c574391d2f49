import {
  type Account,
  accountsIn,
  categories,
  currencyOf,
  type CustomerProfile,
  isInUse,
} from '#core/stores/customer-profile';

/**
 * Where the bank doesn't say which accounts money can come from or go to: those that the customer has in use in
 * these currencies, as far as his profile tells. The bank has the last word on each.
 */
export const accountsInUse = (
  profile: CustomerProfile | undefined,
  ...currencies: readonly string[]
): readonly Account[] | undefined =>
  profile &&
  accountsIn(profile, categories.deposits).filter(
    (one) =>
      isInUse(one) &&
      one.productType !== 'TIME_DEPOSIT' &&
      [undefined, ...currencies].includes(currencyOf(one)),
  );
