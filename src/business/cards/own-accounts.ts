import { onlyOne } from '#base/told';
import { type Account, accountsIn, categories, type CustomerProfile } from '#core/stores/customer-profile';

/** On which a debit card draws. The profile names that by its masked number, which can be that of several. */
export const accountOfCard = (
  profile: CustomerProfile | undefined,
  card: { readonly accountNo?: string } = {},
): Account | undefined =>
  card.accountNo
    ? onlyOne(accountsIn(profile, categories.deposits).filter((one) => one.accountNumber === card.accountNo))
    : undefined;
