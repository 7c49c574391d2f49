/** Debit cards and their accounts, as the customer's profile has them: for lists that the bank leaves out. */
import { onlyOne } from '#base/told';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  isInUse,
} from '#core/stores/customer-profile';

/** On which a card can draw. */
export const accountsForCards = (profile: CustomerProfile | undefined): readonly Account[] =>
  accountsIn(profile, categories.deposits).filter(
    (one) => isInUse(one) && one.productType !== 'TIME_DEPOSIT',
  );

/** On which it draws now. The profile names that by its masked number, which can be that of several. */
export const accountOfCard = (
  profile: CustomerProfile | undefined,
  card: { readonly accountNo?: string } = {},
): Account | undefined =>
  card.accountNo
    ? onlyOne(accountsIn(profile, categories.deposits).filter((one) => one.accountNumber === card.accountNo))
    : undefined;
