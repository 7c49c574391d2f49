import { isCreditLine } from '#base/account-states';
import {
  type Account,
  accountsIn,
  categories,
  type CustomerProfile,
  isOwnCardInUse,
} from '#core/stores/customer-profile';

/** Cards and credit lines whose limit can be raised, as the profile has them now. */
export const accountsToRaise = (profile: CustomerProfile | undefined): readonly Account[] => [
  ...accountsIn(profile, categories.cards).filter(isOwnCardInUse),
  ...accountsIn(profile, categories.loans).filter(isCreditLine),
];
